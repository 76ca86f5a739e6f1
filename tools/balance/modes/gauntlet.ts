/*
 * Takes each walker along a chain of numbered fights. `won` is the number of the last fight won,
 * is kept between days, and grows by one with each win.
 */
import { transient } from '../../../server/core/feature';
import { rows } from '../../../server/core/tables';
import { Attempts } from '../../../src/config/attempts';
import { Functions } from '../../../src/config/functions';
import type { RowOf } from '../../../src/config/loading/table';
import type { GgzjBattleVo } from '../../../src/modes/gauntlet/tables';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const fights = rows<RowOf<typeof GgzjBattleVo>>('ggzj_battle');
/** Most fights that a player wins in a day. */
const MOST_FIGHTS = 20;

const way = transient((_walker: Walker) => ({ won: 0 }));

/** Sweeps the last fight, then fights on until one is lost. */
export default {
  fun: Functions.gauntlet,
  tries: Attempts.gauntlet,
  day(walker, tries) {
    const record = way(walker);
    // Has to run before the loop, so that it repeats the fight reached on earlier days.
    walker.receive(fights.find(record.won)?.battle_reward, tries);
    for (let k = 0; k < MOST_FIGHTS; k++) {
      const next = fights.find(record.won + 1);
      // The next day starts again at the fight that stopped the player here.
      if (!next || next.lord_level! > walker.level || !beats(walker, next.monster_group!)) return;
      record.won++;
      walker.receive(next.battle_reward);
      walker.receive(next.box_reward);
      // `won` has already moved on, so this looks one fight ahead. Another chapter, or no row at
      // all, means that this chapter is complete.
      if (fights.find(record.won + 1)?.chapter !== next.chapter) walker.receive(next.chapter_reward);
    }
  },
} satisfies Mode;
