import type { BuildingId } from '../../core/ui/places';

/** What opens a building, and which bonus periods give more there. */
interface Place {
  gate: number;
  bonus?: number[];
}

export const buildings: Record<BuildingId, Place> = {
  boss: { gate: 20, bonus: [6] },
  medicine: { gate: 24, bonus: [3] },
  copy: { gate: 154 },
  boat: { gate: 23, bonus: [2] },
  arena: { gate: 25 },
  siege: { gate: 90 },
  quartet: { gate: 28 },
  field: { gate: 38, bonus: [1, 4] },
  tower: { gate: 27 },
  expedition: { gate: 44 },
  crossServer: { gate: 78 },
};

/** The sign of a fight over the buildings that have some, from their upper left corner. */
export const fights: { [id in BuildingId]?: { clip: string; x: number; y: number } } = {
  crossServer: { clip: '240_fighting', x: 126, y: 30 },
  siege: { clip: 'countryfight', x: 146, y: 20 },
};
