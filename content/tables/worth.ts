import weights from './fighting';
import { values } from './heroGrowth';

/** An attribute that is worth that much power: `[att:50]` for 100. */
export const worth = (power: number, key: string): string => {
  const { fighting } = weights.rows.find(({ effect }) => effect === key)!;
  return `[${key}:${Math.max(1, Math.round(power / fighting!))}]`;
};

/** The power spread evenly over the four main values. */
export const spread = (power: number): string => values.map((key) => worth(power / values.length, key)).join(';');
