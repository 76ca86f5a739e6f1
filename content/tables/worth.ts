import weights from './fighting';
import { values } from './heroGrowth';

/** An attribute with the given power: `worth(100, 'att')` is `[att:50]`. */
export const worth = (power: number, key: string): string => {
  const { fighting } = weights.rows.find(({ effect }) => effect === key)!;
  return `[${key}:${Math.max(1, Math.round(power / fighting!))}]`;
};

/** The power in equal parts on the four main values. */
export const spread = (power: number): string => values.map((key) => worth(power / values.length, key)).join(';');
