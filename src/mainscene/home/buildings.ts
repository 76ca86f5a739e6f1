import { Functions } from '../../config/functions';
import { Periods } from '../../config/periods';
import type { BuildingId } from '../../core/ui/places';

/** The function that opens a building, and the bonus periods that give more there. */
interface Place {
  gate: number;
  bonus?: number[];
}

export const buildings: Record<BuildingId, Place> = {
  boss: { gate: Functions.soloBosses, bonus: [Periods.bosses] },
  medicine: { gate: Functions.garden, bonus: [Periods.garden] },
  copy: { gate: Functions.realm },
  boat: { gate: Functions.boats, bonus: [Periods.boats] },
  arena: { gate: Functions.arena },
  siege: { gate: Functions.country },
  quartet: { gate: Functions.siege },
  field: { gate: Functions.mines, bonus: [Periods.mines, Periods.adventure] },
  tower: { gate: Functions.tower },
  expedition: { gate: Functions.gauntlet },
  crossServer: { gate: Functions.contest },
};

/** The sign for a fight in a building, and its place from the building's upper left corner. */
export const fightSigns: { [id in BuildingId]?: { clip: string; x: number; y: number } } = {
  crossServer: { clip: '240_fighting', x: 126, y: 30 },
  siege: { clip: 'countryfight', x: 146, y: 20 },
};
