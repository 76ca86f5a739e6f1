import { trialAt } from '../../content/tables/trials';
import { PEDLARS } from '../../content/tables/wf_destiny';
import type { TaskBoxVo } from '../../src/activity/targets/tables';
import { Attempts } from '../../src/config/attempts';
import { Chests } from '../../src/config/chests';
import { Functions } from '../../src/config/functions';
import { Items } from '../../src/config/items';
import { assign } from '../../src/engine/assign';
import { Cells, FACES } from '../../src/modes/wilds/destiny/rules';
import type { YewaiDestinyVo } from '../../src/modes/wilds/tables';
import { sendBoxes } from '../activity/unopened';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { useAttempts } from '../core/attempts';
import { id } from '../core/body';
import { weekOf } from '../core/days';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { exchange, grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';

const cells = rows<Row<typeof YewaiDestinyVo>>('wf_destiny');
const boxes = rows<Row<typeof TaskBoxVo>>('task_box', 'type', 'level');

const saved = slice('destiny', ({ world }: Player) => ({
  at: 1,
  /** Moves of this week, and the chests that were opened for them. */
  moves: 0,
  opened: [] as number[],
  week: weekOf(world.now()),
  /** The player has done what there is on the present cell. */
  isDone: true,
  /** Pedlars whom the player has met today. */
  met: [] as number[],
}));

function boardOf(player: Player) {
  requireOpen(player, Functions.destiny);
  return saved(player);
}

function move(player: Player, steps: number): void {
  const record = boardOf(player);
  record.at = ((record.at + steps - 1) % cells.all.length) + 1;
  record.moves++;
  record.isDone = false;
}

export const destinyFeature = {
  requests: {
    DESTINY_INFO: request({}, (player) => {
      const { at, moves, isDone, opened, met } = boardOf(player);
      return { pos: at, goNum: moves, posStatus: Number(isDone), takedBox: opened, shopType: met };
    }),

    /**
     * Throws a die, and moves that far. What is on the present cell may be left, as a player without a key has to get
     * on.
     */
    DESTINY_RANDOM: request({}, (player) => {
      requireOpen(player, Functions.destiny);
      useAttempts(player, Attempts.destiny);
      const stepNum = player.world.between(1, FACES);
      move(player, stepNum);
      return { stepNum };
    }),

    /** Uses a die with a number that the player has chosen, and moves that far. */
    DESTINY_SELECT: request({ stepNum: id }, (player, { stepNum: die }) => {
      requireOpen(player, Functions.destiny);
      const steps = die - Items.die;
      if (steps < 1 || steps > FACES) throw new Refusal(Codes.missing);
      pay(player, `[item:${die}:1]`);
      move(player, steps);
    }),

    /** Does what there is on the cell. */
    DESTINY_RESULT: request({}, (player) => {
      const record = boardOf(player);
      const { at } = record;
      const { type, item, shop_id, drop_id, consume } = cells.find(at)!;
      if (record.isDone) throw new Refusal(Codes.missing);
      if (type === Cells.fight) {
        return startBattle(player, {
          foes: monsters(trialAt(player.dungeonId)),
          settle(won) {
            const walk = saved(player);
            // A lost fight counts as done, too. Otherwise it would begin again whenever the player opens the board.
            if (walk.at === at) walk.isDone = true;
            return won && { rewards: grantQuietly(player, item) };
          },
        });
      }
      const reward =
        type === Cells.item
          ? grantQuietly(player, item)
          : type === Cells.box
            ? player.quietly(() => exchange(player, consume, `[drop:${drop_id}:1]`))
            : '';
      if (type === Cells.shop && !record.met.includes(shop_id)) record.met.push(shop_id);
      record.isDone = true;
      return { eventType: type, reward };
    }),

    /** Opens a chest for the moves of the week. */
    DESTINY_DRAW: request({ id }, (player, { id: level }) => {
      const record = boardOf(player);
      const box = boxes.find(Chests.destiny, level);
      if (!box || record.moves < box.value || record.opened.includes(level)) throw new Refusal(Codes.missing);
      record.opened.push(level);
      grantQuietly(player, box.reward);
    }),
  },
  shops: Object.fromEntries(
    PEDLARS.map((pedlar) => [pedlar, { sells: (player: Player) => saved(player).met.includes(pedlar) }]),
  ),
  console: {
    /** "destiny|20" puts the player on that cell, as if they had just moved there. */
    destiny(player, cell) {
      if (!cells.find(cell)) throw new Refusal(Codes.missing);
      assign(saved(player), { at: Number(cell), isDone: false });
    },
  },
  newDay(player) {
    const record = saved(player);
    record.met = [];
    const week = weekOf(player.world.now());
    if (record.week === week) return;
    const chests = boxes.all.filter(({ type }) => type === Chests.destiny);
    sendBoxes(player, chests, record.moves, record.opened);
    assign(record, { week, moves: 0, opened: [] });
  },
} satisfies Feature;
