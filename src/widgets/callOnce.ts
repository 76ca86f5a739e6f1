import type { Component } from '../engine/component';

/**
 * Of a row whose members could all take the same, only the first keeps its red dot, and when it has been seen to the next one
 * calls: where everything calls, nothing does.
 */
export function callOnce(dots: readonly Component[]): void {
  for (const other of dots.filter(({ visible }) => visible).slice(1)) other.visible = false;
}
