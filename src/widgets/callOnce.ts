import type { Component } from '../engine/component';

/**
 * Leaves only the first red dot of a row on, if all members could take the same step. Once the first member has taken
 * the step, the next one has the red dot.
 */
export function callOnce(dots: readonly Component[]): void {
  for (const other of dots.filter(({ visible }) => visible).slice(1)) other.visible = false;
}
