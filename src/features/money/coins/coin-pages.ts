/*
 * Gathers the routes of the coin pages and the ways to open or share them. The share card takes
 * its default path from the route table, and the helper for personal pages sends guests to the
 * login instead of the route.
 */
import type { ShareContent } from '@/runtime/page'
import { LoginTokenStore } from '@/core/login/login-token'
import { push } from '@/runtime/navigation'
import { h5PageBaseUrl, imageBaseUrl } from '@/settings'
import { openWebPage } from '@/trade/operator/config-link'

const folder = '/subpackages/packageForIntegrationCenter'

/**
 * These paths match the page map in pages.ts except for the leading slash, so a page that moves
 * has to change in both places.
 */
export const coinRoutes = {
  centre: `${folder}/integration-center/main`,
  denied: `${folder}/integration-center/access-denied`,
  shop: `${folder}/integration-shop/main`,
  lottery: `${folder}/integration-lottery/main`,
  wins: `${folder}/integration-lottery-record/main`,
  records: `${folder}/integration-record/main`,
  exchanges: `${folder}/integration-buy-record/main`,
  exchange: `${folder}/integration-buy-record-detail/main`,
}

/**
 * Required makes the compiler insist on title, path and picture, even where ShareContent leaves a
 * field optional.
 */
export const coinShareCard = (path = coinRoutes.centre): Required<ShareContent> =>
  ({ title: '金币当钱花，好物触手达', path, imageUrl: `${imageBaseUrl}/share/coin-centre.png` })

export const openCoinRules = () => openWebPage(`${h5PageBaseUrl}/integration-center-rlues`)

/** Guests log in first. */
export const pushOwn = (route: string) => LoginTokenStore.getLoginStatus() ? void push(route) : LoginTokenStore.goLogin()
