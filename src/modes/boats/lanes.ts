/** Distances of the lanes from the top. */
export const lanes = [304, 386, 468, 550, 632];
/** Width of a boat with its owner's name. */
const BOAT_WIDTH = 160;

interface Sailing {
  x: number;
  lane: number;
}

/**
 * Chooses lanes for boats at these places. Each boat gets its own lane if there is one. Boats that are close together
 * get lanes that are far apart, so that they don't cover each other's names.
 */
export const lanesFor = (places: number[], others: readonly Sailing[]): number[] => spread(places, others).chosen;

function spread([x, ...rest]: number[], others: readonly Sailing[]): { crowd: number; chosen: number[] } {
  if (x === undefined) return { crowd: 0, chosen: [] };
  const crowdOn = (lane: number) =>
    others.reduce(
      (sum, one) => sum + Math.max(0, 1 - Math.abs(one.x - x) / BOAT_WIDTH) / (one.lane - lane || 0.1) ** 2,
      0,
    );
  const free = lanes.map((_, lane) => lane).filter((lane) => others.every((other) => other.lane !== lane));
  return (free.length ? free : [0])
    .map((lane) => {
      const { crowd, chosen } = spread(rest, [...others, { x, lane }]);
      return { crowd: crowd + crowdOn(lane), chosen: [lane, ...chosen] };
    })
    .reduce((best, other) => (other.crowd < best.crowd ? other : best));
}
