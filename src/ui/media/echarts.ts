import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { GridComponent, LegendComponent, TitleComponent, TooltipComponent } from 'echarts/components'
import { init, use } from 'echarts/core'
import { CanvasRenderer } from 'echarts/renderers'

// Imported when the first chart is drawn, so that nothing else waits for it.
use([BarChart, LineChart, PieChart, GridComponent, LegendComponent, TitleComponent, TooltipComponent, CanvasRenderer])

const theme = {
  color: ['#2361ff', '#2fa98c', '#f5883b', '#9a87f9', '#e0a02c', '#4fb3e8', '#ef6b8a', '#9aa8bd'],
  textStyle: { fontFamily: 'MiSans, system-ui, sans-serif' },
}

export const createChart = (box: HTMLElement) => init(box, theme)
