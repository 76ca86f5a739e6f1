import type { Run } from '../engine/textLayout';

/** A caption and its value in another colour, for a rich label: `this.score.runs = withValue('积分', 12)`. */
export const withValue = (caption: string, value: string | number, color = '#ffffff'): Run[] => [
  { text: caption },
  { text: String(value), color },
];
