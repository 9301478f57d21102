import type { Component } from 'vue'

/** Decoded query values by name. */
export type Query = Record<string, string>

export interface NavigationBar {
  titleText?: string
  /** `custom`: the page draws its own header; otherwise the runtime shows a bar with the title. */
  style?: 'custom' | 'default'
  type?: 'default'
  backgroundColor?: string
  titleColor?: string
}

/** How the runtime frames a page. What a route leaves out follows the window defaults. */
export interface PageStyle {
  navigationBar: NavigationBar
  backgroundColor?: string
  /** Behind the page where the phone lets it be pulled past its top or bottom. */
  backgroundColorTop?: string
  backgroundColorBottom?: string
  /** For a pull-down sign drawn on the window itself. */
  backgroundTextStyle?: 'dark' | 'light'
  enablePullDownRefresh?: boolean
  /** How near the bottom, in px, reach-bottom fires. */
  onReachBottomDistance?: number
  disableScroll?: boolean
  isTabBar?: boolean
  tabBarIndex?: number
  /** The system's back key leaves the app here. */
  isQuit?: boolean
  isEntry?: boolean
  pageOrientation?: 'portrait' | 'landscape'
  /** Lives as long as the page, and draws itself over it. */
  companion?: Component
}

export interface PageRoute {
  /** Without a leading slash, exactly as links name it. */
  path: string
  style: PageStyle
}

/** Brings a page's component; each is a chunk of its own. */
export type PageLoader = () => Promise<{ default: Component }>

/** A feature's `pages.ts`: route → component. */
export type PageMap = Record<string, PageLoader>
