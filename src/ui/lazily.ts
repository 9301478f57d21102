import type { Component } from 'vue'
import { defineAsyncComponent } from 'vue'

/** For what most visits to a page never need. On a lost network it is fetched again until it comes. */
export const lazily = <Wanted extends Component>(loader: () => Promise<{ default: Wanted }>) => defineAsyncComponent({
  loader,
  delay: 0,
  onError: (_error, retry) => { setTimeout(retry, 2000) },
})
