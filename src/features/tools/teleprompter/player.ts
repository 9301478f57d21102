/*
 * Scrolls a text by raising `offset` from 0 to `furthest` on a timer, after an optional countdown.
 * Taps switch between playing and pausing, while touches move the same `offset` by hand; the timer
 * goes on during a drag but leaves the offset alone. Both ways of reaching the end go through
 * `finish`. The caller has to call `refit` when the layout changes, as `furthest` is only measured
 * at certain moments.
 */
import type { ScriptDetail } from './settings'
import { computed, nextTick, onScopeDispose, shallowRef } from 'vue'

/**
 * In ms; `scroll_speed` is the number of px for one such tick.
 */
const TICK = 100
/** A touch that moves less than this many px is a tap. */
const SLACK = 3

/** Moves a text up at the user's speed. `measure` returns how far it can move, in px. */
export function useAutocuePlayer(script: () => ScriptDetail, measure: () => number) {
  const offset = shallowRef(0)
  const isPlaying = shallowRef(false)
  const isDragging = shallowRef(false)
  const isFinished = shallowRef(false)
  const countdown = shallowRef(0)
  let furthest = 0
  let scrolling: ReturnType<typeof setInterval> | undefined
  let counting: ReturnType<typeof setInterval> | undefined

  function stop() {
    clearInterval(scrolling)
    clearInterval(counting)
    countdown.value = 0
  }
  // Otherwise the timers would go on after the component is gone.
  onScopeDispose(stop)

  function finish() {
    stop()
    offset.value = furthest
    isPlaying.value = isDragging.value = false
    isFinished.value = true
  }

  function scroll() {
    // Two timers at once would double the speed.
    clearInterval(scrolling)
    scrolling = setInterval(() => {
      if (isDragging.value)
        return
      const next = offset.value + script().scroll_speed
      if (next >= furthest)
        finish()
      else
        offset.value = next
    }, TICK)
  }

  function fit() {
    furthest = Math.max(measure(), 0)
    // A smaller font can shorten the text, and the offset must not stay beyond its new end.
    offset.value = Math.min(offset.value, furthest)
  }

  function play() {
    fit()
    // Playing from the end starts over; after a pause or a drag it goes on from where the text is.
    if (isFinished.value || offset.value >= furthest) {
      offset.value = 0
      isFinished.value = false
    }
    // The text fits the screen, so there is nothing to move and no countdown.
    if (!furthest)
      return finish()
    // Set before the countdown, so that a tap during it pauses instead of starting a second one.
    isPlaying.value = true
    countdown.value = script().countdown
    if (!countdown.value)
      return scroll()
    counting = setInterval(() => {
      countdown.value--
      if (countdown.value <= 0) {
        clearInterval(counting)
        scroll()
      }
    }, 1000)
  }

  function pause() {
    stop()
    isPlaying.value = false
  }

  // --- By hand ----------------------------------------------------------------------------------

  let start = { finger: 0, offset: 0 }
  let isMoved = false
  const fingerOf = ({ changedTouches }: TouchEvent) => changedTouches[0]?.clientY ?? 0

  return {
    offset,
    isPlaying,
    isFinished,
    countdown,
    isGliding: computed(() => isPlaying.value && !isDragging.value),
    /** Call it after the text or its size has changed. */
    refit: () => nextTick(fit),
    toggle: () => isPlaying.value ? pause() : play(),
    // Uses `this`, so call it on the returned object, not as a detached function.
    tap() {
      if (!isMoved)
        this.toggle()
      // Only one tap is swallowed after a drag.
      isMoved = false
    },
    touch: {
      touchstart(event: TouchEvent) {
        fit()
        // Moves are counted from this point, not from the last event: a finger going from 50 to 20
        // adds 30 to the offset.
        start = { finger: fingerOf(event), offset: offset.value }
        isMoved = false
        isDragging.value = true
      },
      touchmove(event: TouchEvent) {
        const moved = start.finger - fingerOf(event)
        isMoved ||= Math.abs(moved) > SLACK
        if (!isMoved)
          return
        // After a quick swipe, browsers would take the next tap for the end of its momentum.
        event.preventDefault()
        offset.value = Math.min(Math.max(start.offset + moved, 0), furthest)
        // A text that fits has `furthest` 0 and would otherwise finish at the first move.
        if (furthest && offset.value >= furthest)
          finish()
        else
          isFinished.value = false
      },
      touchend() {
        isDragging.value = false
      },
      touchcancel() {
        isDragging.value = false
      },
    },
  }
}
