import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'
import { rpx } from './scripts/rpx.ts'

export default defineConfig({
  plugins: [vue(), sandboxPlugin()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx()] } },
  define: { __VUE_OPTIONS_API__: 'false' },
  build: {
    target: ['chrome84', 'safari14'],
    assetsInlineLimit: 2048,
    reportCompressedSize: false,
    rolldownOptions: {
      output: {
        // Requests cost more than a few kilobytes: what many pages share comes in one piece.
        codeSplitting: { groups: [{ name: 'shared', test: /[\\/]src[\\/](?:core|phone|runtime|ui)[\\/]|dayjs/, minShareCount: 8 }] },
      },
    },
  },
  server: { host: '127.0.0.1', port: 5173 },
})
