import weights from './fighting';

/** As much of an attribute as the power is worth: `[att:50]` for 100. */
export const worth = (power: number, key: string): string => {
  const { fighting } = weights.rows.find(({ effect }) => effect === key)!;
  return `[${key}:${Math.max(1, Math.round(power / fighting!))}]`;
};

/** The power spread evenly over the four main values. */
export const spread = (power: number): string =>
  ['att', 'def', 'm_def', 'hp'].map((key) => worth(power / 4, key)).join(';');

/** A percentage of all four main values, in hundredths. */
export const raise = (percent: number): string =>
  ['att', 'def', 'm_def', 'hp'].map((key) => `[${key}_percent:${percent}]`).join(';');
