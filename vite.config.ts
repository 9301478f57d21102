import type { Plugin } from 'vite'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'
import { settingsCheck } from './scripts/check-settings.ts'
import { contentPolicy } from './scripts/content-policy.ts'
import { firstPageChunks, firstPagePlugin } from './scripts/first-page.ts'
import { oldWebViews } from './scripts/old-web-views.ts'
import { rpx } from './scripts/rpx.ts'

/** The build links the styles of all controls last; a component's own must win over them. */
const baseStylesFirst: Plugin = {
  name: 'base-styles-first',
  transformIndexHtml: {
    order: 'post',
    handler: html => html.replace(/(<link rel="stylesheet"[\s\S]*)(<link rel="stylesheet"[^>]*\/base-[^>]*>)/, '$2\n    $1'),
  },
}

export default defineConfig({
  // `.env.local` names a real back end: only what is built for people reads it, never tests or the demo world.
  envDir: false,
  plugins: [settingsCheck(), vue(), sandboxPlugin(), baseStylesFirst, firstPagePlugin(), contentPolicy()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx(), ...oldWebViews()] } },
  define: { __VUE_OPTIONS_API__: 'false' },
  build: {
    target: ['chrome84', 'safari14'],
    assetsInlineLimit: 2048,
    reportCompressedSize: false,
    rolldownOptions: {
      output: {
        codeSplitting: { groups: [
          { name: 'base', test: /[\\/]src[\\/]ui[\\/]\w+\.css$/, priority: 4 },
          ...firstPageChunks,
          // Requests cost more than a few kilobytes: what many pages share comes in one piece.
          { name: 'shared', test: /[\\/]src[\\/](?:core|phone|runtime|trade|ui)[\\/]|dayjs/, minShareCount: 8 },
        ] },
      },
    },
  },
  server: { host: '127.0.0.1', port: 5173 },
})
