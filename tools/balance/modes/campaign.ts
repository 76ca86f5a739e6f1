import { SECOND_WEEK_AT, WIN_STEPS } from '../../../content/tables/campaign';
import { LAST } from '../../../content/tables/cities';
import { encounters } from '../../../content/tables/encounters';
import { rows } from '../../../server/core/tables';
import type { RowOf } from '../../../src/config/loading/table';
import type { BattleVo } from '../../../src/mainscene/campaign/tables';
import { STEPS_PER_HOUR } from '../../../src/mainscene/idle/rules';
import { weaknessOf } from '../../../src/player/lineUp/rules';
import { answering, answers, beats } from '../fight';
import type { Mode } from '../parts';
import type { Walker } from '../walker';

const stages = rows<RowOf<typeof BattleVo>>('wf_battle');

/** Most stages that a player wins in one go. */
const MOST_WINS = 30;
/** Defeats after which a player stops for now. */
const MOST_DEFEATS = 2;

/** Takes idle rewards of the present stage. */
const rest = (walker: Walker, steps: number): void => walker.receive(stages.find(walker.stage)!.offline_reward, steps);

/** In the first cities, players who have lost to a riddle try all line-ups that may help. */
const solves = (walker: Walker, stage: number): boolean =>
  stage in encounters && answers(walker.side).some((side) => beats(walker, stage, { side }));

/** Later, players know which line-up helps, and use it if they lose otherwise. */
function outwits(walker: Walker, stage: number, weakness: string): boolean {
  const [kind] = weaknessOf(weakness) ?? [];
  const hasWon = !!kind && beats(walker, stage, { side: answering(walker.side, kind) });
  if (hasWon) walker.answered++;
  return hasWon;
}

function passes(walker: Walker, { id = 0, weakness = '' }: RowOf<typeof BattleVo>): boolean {
  if (id < SECOND_WEEK_AT) return beats(walker, id) || solves(walker, id);
  const [, , size] = weaknessOf(weakness) ?? [];
  return beats(walker, id, { size }) || outwits(walker, id, weakness);
}

function win(walker: Walker): boolean {
  const stage = stages.find(walker.stage)!;
  // The last row isn't a stage. It only says that the campaign goes on some day.
  if (walker.stage === LAST || walker.level < stage.player_level! || !passes(walker, stage)) return false;
  rest(walker, WIN_STEPS);
  walker.receive(stage.carries);
  walker.receive(stage.gk_reward);
  walker.receive(stage.city_reward);
  walker.stage++;
  return true;
}

/** Idle rewards, and the stages of the campaign with their chests and new heroes. */
export default {
  visit(walker, hours) {
    rest(walker, hours * STEPS_PER_HOUR * (1 + walker.habits.idle / 100));
    for (let wins = 0, losses = 0; wins < MOST_WINS && losses < MOST_DEFEATS; ) {
      if (wins % 3 === 0) walker.prepare();
      if (win(walker)) wins++;
      else losses++;
    }
  },
} satisfies Mode;
