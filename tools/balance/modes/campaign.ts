import { WIN_STEPS } from '../../../content/tables/campaign';
import { LAST } from '../../../content/tables/cities';
import { rows } from '../../../server/core/tables';
import type { RowOf } from '../../../src/config/loading/table';
import type { BattleVo } from '../../../src/mainscene/campaign/tables';
import { STEPS_PER_HOUR } from '../../../src/mainscene/idle/rules';
import { beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');

/** Most stages that a player wins in one go. */
const MOST_WINS = 30;
/** Defeats after which a player stops for now. */
const MOST_DEFEATS = 2;

/** Takes idle rewards of the present stage. */
const rest = (walker: Walker, steps: number): void => walker.receive(stages.find(walker.stage)!.offline_reward, steps);

function win(walker: Walker): boolean {
  const stage = stages.find(walker.stage)!;
  // The last row isn't a stage. It only says that the campaign goes on some day.
  if (walker.stage === LAST || walker.level < stage.player_level! || !beats(walker, walker.stage)) return false;
  rest(walker, WIN_STEPS);
  walker.receive(stage.gk_reward);
  walker.receive(stage.city_reward);
  walker.stage++;
  return true;
}

/** Idle rewards, and the stages of the campaign with their chests and new heroes. */
export default {
  visit(walker, hours) {
    rest(walker, hours * STEPS_PER_HOUR * (1 + walker.habits.idle / 100));
    walker.prepare();
    for (let wins = 0, losses = 0; wins < MOST_WINS && losses < MOST_DEFEATS; ) {
      if (!win(walker)) losses++;
      else if (++wins % 3 === 0 && wins < MOST_WINS) walker.prepare();
    }
  },
} satisfies Mode;
