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

/** How the runtime displays a page. Missing values come from `windowDefaults`. */
export interface PageStyle {
  navigationBar: NavigationBar
  backgroundColor?: string
  /** Visible when the phone lets the user pull the page past its top or bottom. */
  backgroundColorTop?: string
  backgroundColorBottom?: string
  /** The colour of a refresh indicator drawn on the window itself. */
  backgroundTextStyle?: 'dark' | 'light'
  enablePullDownRefresh?: boolean
  /** How far from the bottom, in px, `onReachBottom` runs. */
  onReachBottomDistance?: number
  disableScroll?: boolean
  isTabBar?: boolean
  tabBarIndex?: number
  /** True: the system's back key leaves the app here. */
  isQuit?: boolean
  isEntry?: boolean
  pageOrientation?: 'portrait' | 'landscape'
  /** Shown above the page for as long as that exists. */
  companion?: Component
}

export interface PageRoute {
  /** Without a leading slash, exactly as in links. */
  path: string
  style: PageStyle
}

/** Loads a page's component; each page is a separate chunk. */
export type PageLoader = () => Promise<{ default: Component }>

/** A feature's `pages.ts`: route → component. */
export type PageMap = Record<string, PageLoader>
