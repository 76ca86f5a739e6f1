import { transient } from '../../../server/core/feature';
import { seeded } from '../../../server/core/seeded';
import { rows } from '../../../server/core/tables';
import type { TaskBoxVo } from '../../../src/activity/targets/tables';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { MaoXianVo } from '../../../src/modes/adventure/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const floors = rows<RowOf<typeof MaoXianVo> & { id: number }>('forest_main');
const boxes = rows<RowOf<typeof TaskBoxVo> & { id: number }>('task_box');
/** How many floors a day's energy is enough for. */
const FLOORS_A_DAY = 1.4;
/** How many pets a player catches on a floor. */
const PETS = 2;

const walk = transient((_walker: Walker) => ({ floor: 1, energy: 0, luck: seeded(87) }));

/** Uncovers a whole floor. Strong players beat the guard at its end and go on to the next one. */
export default {
  fun: Functions.adventure,
  day(walker) {
    const record = walk(walker);
    for (record.energy += FLOORS_A_DAY; record.energy >= 1; record.energy--) {
      const floor = floors.find(record.floor)!;
      walker.receive(boxes.find(Number(floor.box_reward))?.reward, Number(floor.box));
      walker.receive(floor.monster1_reward, Number(floor.monster1));
      const pets = floor.pet!.split(';');
      for (let k = 0; k < PETS; k++) walker.receive(`[pet:${pets[Math.floor(record.luck() * pets.length)]}:1]`);
      if (!beats(walker, floor.monster2_group!)) continue;
      walker.receive(floor.monster2_reward, Number(floor.monster2));
      if (floors.find(record.floor + 1)) record.floor++;
    }
  },
} satisfies Mode;
