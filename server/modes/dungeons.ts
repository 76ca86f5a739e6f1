import { trialAt } from '../../content/tables/trials';
import { Functions } from '../../src/config/functions';
import { SWEEPS } from '../../src/modes/expedition/rules';
import type { CopyVo } from '../../src/modes/expedition/tables';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { attemptsLeft, countAttempts, useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';

const dungeons = rows<Row<typeof CopyVo>>('stage_daily');
/** The dungeons. Their attempts have the same ids. */
const types = [...new Set(dungeons.all.map(({ type }) => type))];
/** How many campaign stages the foes of one dungeon are behind those of the next. */
const STAGES_APART = 4;
/** Factor of the foes' strength. Short fights leave less time for beasts, so the foes are a little weaker. */
const SIZE_FACTOR = 0.93;

const stageAt = (type: number, stage: number) => dungeons.all.find((row) => row.type === type && row.stage === stage);

/** How many stages of each dungeon the player has cleared. */
const savedStages = slice(
  'dungeons',
  ({ past }: Player) =>
    new Map(
      types.map((type) => [
        type,
        Math.max(0, dungeons.all.filter((row) => row.type === type && row.open_level < past).length - 1),
      ]),
    ),
);

/** The stage that a dungeon offers the player: the next one if it is open, otherwise the last cleared one. */
function stageOf(player: Player, type: number) {
  const done = savedStages(player).get(type) ?? 0;
  const next = stageAt(type, done + 1);
  const isNext = next && (!done || next.open_level < player.dungeonId);
  return { row: isNext ? next : stageAt(type, done)!, pass: !isNext };
}

function stageById(player: Player, id: number) {
  requireOpen(player, Functions.dungeons);
  const type = dungeons.find(id)?.type;
  const stage = type && stageOf(player, type);
  if (!stage || stage.row.id !== id) throw new Refusal(Codes.missing);
  return { ...stage, type };
}

export const dungeonsFeature = {
  requests: {
    COPY_INFO: request({}, (player) =>
      types.map((type) => {
        const { row, pass } = stageOf(player, type);
        return { id: row.id, pass };
      }),
    ),

    COPY_CHALLEGE: request({ id }, (player, { id }) => {
      const { row, type } = stageById(player, id);
      return startBattle(player, {
        foes: monsters(trialAt(row.open_level + (type - 1) * STAGES_APART), { size: SIZE_FACTOR }),
        isBrisk: true,
        takes() {
          useAttempts(player, type);
          countDeed(player, 'dungeon');
        },
        settle(won) {
          if (!won) return;
          savedStages(player).set(type, row.stage);
          return { rewards: grantQuietly(player, row.reward) };
        },
      });
    }),

    /** Uses all attempts that are left, for the reward of the last cleared stage. */
    COPY_SWEEP: request({ id }, (player, { id }) => {
      const { row, type, pass } = stageById(player, id);
      const last = pass ? row : stageAt(type, row.stage - 1);
      if (!last) throw new Refusal(Codes.unbeaten);
      if (player.level < SWEEPS.level && player.vip < SWEEPS.vip) throw new Refusal(Codes.level);
      const left = attemptsLeft(player, type);
      if (left <= 0) throw new Refusal(Codes.noAttempts);
      grantQuietly(player, last.reward, left);
      countAttempts(player, type, left);
      countDeed(player, 'dungeon', left);
    }),
  },
} satisfies Feature;
