import { numbersIn } from '../../src/config/formats/entries';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { Periods } from '../../src/config/periods';
import { Tuning } from '../../src/config/tuning';
import { indices } from '../../src/engine/count';
import type { MaoXianChangeEvent } from '../../src/modes/adventure/MaoXianEvents';
import { CELLS, COLUMNS, COVERED, DONE, Kinds, OPEN, SEEN, staying } from '../../src/modes/adventure/rules';
import type { MaoXianVo } from '../../src/modes/adventure/tables';
import { periodOf } from '../activity/periods';
import { startBattle } from '../battle/battles';
import { monsters } from '../battle/sides';
import { flag, id, optional } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { requireOpen } from '../core/gates';
import { exchange, grantQuietly, pay, readGoods, writeGoods } from '../core/goods';
import type { Player, Push } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import { petKinds } from '../growth/petGrowth';
import { energyOf } from './energy';

type Floor = Row<typeof MaoXianVo> & { id: number };
const floors = rows<Floor>('forest_main');
const boxes = rows<{ id: number; reward?: string }>('task_box');

const energy = (count: number): string => some({ energy: count });
/** Push: a cell of the board is cleared. */
const SETTLED: Push<MaoXianChangeEvent> = 6019;

const PETS_ON_FLOOR = 3;
/** Kinds of cells that block the way of players who pay nothing. */
const walls: number[] = [Kinds.stone, Kinds.goldBox];

interface Cell {
  id: number;
  eventType: number;
  eventId: number;
}
interface Board {
  /** The number of the floor, from 1 on. */
  floor: number;
  cells: Record<number, Cell>;
  progress: Record<number, number>;
  /** The cell where the player stands. */
  place: number;
}

const all = indices(CELLS);

/** The cells that share a side with `cell`. With `corners`, also those that touch it at a corner. */
function around(cell: number, corners = false): number[] {
  const [x, y] = [cell % COLUMNS, Math.floor(cell / COLUMNS)];
  return all.filter((other) => {
    const [dx, dy] = [Math.abs((other % COLUMNS) - x), Math.abs(Math.floor(other / COLUMNS) - y)];
    return corners ? Math.max(dx, dy) === 1 : dx + dy === 1;
  });
}

/** Whether the player can reach everything without paying. */
function isWhole({ cells, place }: Board): boolean {
  const isWall = (cell: number) => walls.includes(cells[cell]?.eventType);
  const reached = new Set([place]);
  for (const cell of reached) for (const next of around(cell)) if (!isWall(next)) reached.add(next);
  return all.every((cell) => reached.has(cell) || isWall(cell));
}

/** As many cells of a kind as `count` says, which may be text from the table. */
const cellsOf = (
  kind: number,
  count: string | number | undefined,
  idOf: (k: number) => number = () => 0,
): Omit<Cell, 'id'>[] => indices(Number(count)).map((k) => ({ eventType: kind, eventId: idOf(k) }));

function deal(player: Player, number: number): Board {
  const { world } = player;
  const floor = floors.find(Math.min(number, floors.all.length))!;
  const company = numbersIn(floor.pet);
  const chances = numbersIn(floor.pet_pro);
  const [weak, strong] = [floor.monster1_group, floor.monster2_group];
  const place = world.between(0, COLUMNS - 1);
  const gate = CELLS - 1 - world.between(0, COLUMNS - 1);
  const things = [
    ...cellsOf(Kinds.stone, floor.obstacle),
    ...cellsOf(Kinds.trap, floor.trap),
    ...cellsOf(Kinds.probe, floor.probe),
    ...cellsOf(Kinds.box, floor.box, () => Number(floor.box_reward)),
    ...cellsOf(Kinds.goldBox, floor.goldbox),
    // Each cell has other monsters, and none are stronger than the guard.
    ...cellsOf(Kinds.weak, floor.monster1, (k) => weak - k),
    ...cellsOf(Kinds.strong, floor.monster2, (k) => strong - k).slice(1),
    ...cellsOf(Kinds.pet, PETS_ON_FLOOR, () => world.pick(company, (pet) => chances[company.indexOf(pet)])),
  ];
  const free = all.filter((cell) => cell !== place && cell !== gate);
  const cells: Record<number, Cell> = {
    [place]: { id: place, eventType: Kinds.start, eventId: 0 },
    [gate]: { id: gate, eventType: Kinds.guard, eventId: strong },
  };
  for (const thing of things) {
    const [id] = free.splice(world.between(0, free.length - 1), 1);
    cells[id] = { id, ...thing };
  }
  const board = { floor: floor.id, cells, progress: { [place]: DONE }, place };
  return isWhole(board) ? board : deal(player, number);
}

const saved = slice('adventure', (player: Player) => ({ board: deal(player, 1) }));
export const boardOf = (player: Player): Board => saved(player).board;
const floorOf = ({ floor }: Board): Floor => floors.find(floor)!;

function boardRecord(player: Player) {
  const { floor, cells, progress, place } = boardOf(player);
  return { ...energyOf(player), location: place, mapInfo: cells, progressInfo: progress, level: floor };
}

/** A cell that the player has uncovered and not cleared yet. Refuses others, and kinds that aren't `fitting`. */
function openCell(player: Player, gridId: number, ...fitting: number[]): Cell {
  requireOpen(player, Functions.adventure);
  const { cells, progress } = boardOf(player);
  const cell = cells[gridId];
  if (!cell || progress[gridId] !== OPEN || !fitting.includes(cell.eventType)) throw new Refusal(Codes.missing);
  return cell;
}

/** Clears a cell, and tells the client. */
function settle(player: Player, { id: gridId }: Cell, more: object = {}): void {
  boardOf(player).progress[gridId] = DONE;
  player.push(SETTLED, { gridId, state: DONE, ...more });
}

/** Fights the monsters of a cell. Behind the guard is the way to the next floor. */
function fight(player: Player, cell: Cell) {
  const board = boardOf(player);
  return startBattle(player, {
    foes: monsters(cell.eventId),
    settle(won) {
      const record = saved(player);
      // The player may have gone to another board during the fight.
      if (!won || record.board !== board || board.progress[cell.id] !== OPEN) return;
      const rewards = grantQuietly(player, floorOf(board).monster2_reward);
      if (cell.eventType === Kinds.guard) record.board = deal(player, board.floor + 1);
      else board.progress[cell.id] = DONE;
      player.push(SETTLED, { gridId: cell.id, state: DONE });
      return { rewards };
    },
  });
}

/**
 * Tries once to catch a pet. Players can pay for twice the chance and twice the consolation. The pet is gone
 * afterwards.
 */
function capture(player: Player, cell: Cell, pays: boolean): void {
  const { pro = 0, cost = '', win_reward = '', lose_reward = '' } = petKinds.find(cell.eventId)!;
  if (pays) pay(player, cost);
  const isCaught = player.world.random() * 100 < (pays ? 2 * pro : pro);
  const times = periodOf(player.zone, Periods.adventure) ? 2 : 1;
  const prize = readGoods(win_reward).map((one) => ({ ...one, count: one.count * (one.coding === 'pet' ? times : 1) }));
  const reward = isCaught ? grantQuietly(player, writeGoods(prize)) : grantQuietly(player, lose_reward, pays ? 2 : 1);
  settle(player, cell, { result: isCaught ? 1 : 2, reward });
}

export const adventureFeature = {
  requests: {
    WAR_MAOXIAN: request({}, (player) => {
      requireOpen(player, Functions.adventure);
      return boardRecord(player);
    }),

    /** Walks to a cell beside a cleared one. The client uncovers it when the figure is there. */
    WAR_MAOXIANTANSU: request({ gridId: id }, (player, { gridId }) => {
      requireOpen(player, Functions.adventure);
      const board = boardOf(player);
      const { cells, progress } = board;
      const free = around(gridId).filter((cell) => progress[cell] === DONE);
      if (gridId >= CELLS || !free.length || (progress[gridId] ?? COVERED) > SEEN) throw new Refusal(Codes.missing);
      pay(player, energy(tuned(Tuning.adventureStep)));
      const { eventType = 0, eventId = 0 } = cells[gridId] ?? {};
      const stays = staying.includes(eventType);
      progress[gridId] = stays ? OPEN : DONE;
      // The figure stands beside a chest, too, so that the player sees it.
      if (!stays && eventType !== Kinds.box) board.place = gridId;
      else if (!free.includes(board.place)) board.place = free[0];
      if (eventType === Kinds.box) grantQuietly(player, boxes.find(eventId)!.reward);
      if (eventType === Kinds.trap) grantQuietly(player, energy(tuned(Tuning.adventureTrap)));
      if (eventType === Kinds.probe) {
        for (const cell of around(gridId, true)) progress[cell] ||= SEEN;
      }
      return { location: board.place };
    }),

    /** Takes or does what is on a cell. */
    WAR_MAOXIANGEZI: request({ gridId: id, param: optional(flag, false) }, (player, { gridId, param }) => {
      const cell = openCell(player, gridId, ...staying.filter((kind) => kind !== Kinds.stone));
      const floor = floorOf(boardOf(player));
      if (cell.eventType === Kinds.pet) return capture(player, cell, param);
      if (cell.eventType === Kinds.goldBox) {
        const reward = player.quietly(() =>
          exchange(player, some({ gold: tuned(Tuning.goldenChest) }), floor.goldbox_reward),
        );
        return settle(player, cell, { reward });
      }
      if (cell.eventType !== Kinds.weak) return fight(player, cell);
      const res = grantQuietly(player, floor.monster1_reward);
      settle(player, cell);
      return { res };
    }),

    /** Deals a new board for the same floor, instead of the guard's fight. */
    WAR_MAOXIANCONGZHI: request({ gridId: id }, (player, { gridId }) => {
      openCell(player, gridId, Kinds.guard);
      const record = saved(player);
      record.board = deal(player, record.board.floor);
    }),

    /** Goes back to the floor before. */
    WAR_MAOXIANBACK: request({}, (player) => {
      requireOpen(player, Functions.adventure);
      const record = saved(player);
      if (record.board.floor <= 1) throw new Refusal(Codes.missing);
      pay(player, energy(tuned(Tuning.adventureWayBack)));
      record.board = deal(player, record.board.floor - 1);
      return boardRecord(player);
    }),
  },
  console: {
    /** "floor|7" puts the player on that floor, with all cells uncovered. */
    floor(player, number) {
      const board = deal(player, Math.max(1, Number(number)));
      for (const cell of all) board.progress[cell] = staying.includes(board.cells[cell]?.eventType) ? OPEN : DONE;
      saved(player).board = board;
    },
  },
} satisfies Feature;
