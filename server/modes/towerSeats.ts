import { towerPay } from '../../content/tables/email_modes';
import { stageOfFloor, TOP } from '../../content/tables/towerSquads';
import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { RedDots } from '../../src/config/redDots';
import { Tuning } from '../../src/config/tuning';
import { MINUTE, SECOND } from '../../src/engine/units';
import type { TowerLordVo } from '../../src/modes/tower/tables';
import { decide, fightOut, startBattle } from '../battle/battles';
import { sideOf } from '../battle/sides';
import { id } from '../core/body';
import { lightDotFor } from '../core/dots';
import { type Feature, request, slice } from '../core/feature';
import { meets, requireOpen } from '../core/gates';
import { pay } from '../core/goods';
import { writeLog } from '../core/logs';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows, tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { accountOf, Neighbour, neighbours, powerOf } from '../people/neighbours';
import { sendLetter } from '../social/email';

const lords = rows<Row<typeof TowerLordVo>>('stage_tower_lord', 'need_level');
/** The kind of condition that counts floors. */
const FLOORS = 5;
/** Lines of the log: a player has won a seat, the reader has lost one, or another player was quicker. */
const [WON, LOST, LATE] = [1, 2, 3];
/** Neighbours leave each seat free whose number is a multiple of this. */
const SEATS_PER_FREE_SEAT = 3;

const Refusals = { changed: 100341 /* 席位上已经换了人… */ } as const;

/** How many floors a neighbour has cleared who is at that campaign stage. */
export const floorAt = (stage: number): number =>
  Math.max(0, Math.min(TOP - 1, Math.floor((stage - stageOfFloor(0)) / (stageOfFloor(1) - stageOfFloor(0)))));

const savedRest = slice('towerSeats.resting', (_player: Player) => ({ until: 0 }));

/** Pids of those who have a seat, by floor. Neighbours take free seats every morning. */
const savedHall = slice('towerSeats.hall', (_zone: Zone) => ({ day: 0, holders: new Map<number, number>() }));

const seatOf = (zone: Zone, pid: number): number => [...seats(zone)].find(([, holder]) => holder === pid)?.[0] ?? 0;

function seats(zone: Zone): Map<number, number> {
  const state = savedHall(zone);
  if (state.day !== zone.day) {
    state.day = zone.day;
    settleNeighbours(zone, state.holders);
  }
  return state.holders;
}

/**
 * Gives each free seat to the weakest neighbour who has reached its floor. So a seat is as hard to win as its floor.
 */
function settleNeighbours(zone: Zone, holders: Map<number, number>): void {
  for (const [floor, pid] of [...holders]) if (accountOf(zone.world, pid) instanceof Neighbour) holders.delete(floor);
  const climbers = neighbours(zone).toSorted((a, b) => a.past - b.past);
  for (const { need_level } of lords.all) {
    if (holders.has(need_level) || (need_level / 5) % SEATS_PER_FREE_SEAT === 0) continue;
    const at = climbers.findIndex(({ past }) => floorAt(past) >= need_level);
    if (at >= 0) holders.set(need_level, climbers.splice(0, at + 1).at(-1)!.pid);
  }
}

export function holderOf(zone: Zone, floor: number): Player | undefined {
  const pid = seats(zone).get(floor);
  return pid === undefined ? undefined : accountOf(zone.world, pid);
}

/** Gives the player a seat. Their earlier one becomes free. */
function sitDown(player: Player, floor: number): void {
  const holders = seats(player.zone);
  holders.delete(seatOf(player.zone, player.pid));
  holders.set(floor, player.pid);
}

/** Gives the loser's seat to the winner, and tells both. */
function takeFrom(loser: Player, winner: Player, floor: number): void {
  sitDown(winner, floor);
  writeLog(winner.zone, Functions.tower, WON, winner.name, loser.name, floor);
  if (loser instanceof Neighbour) return;
  writeLog(loser, Functions.tower, LOST, winner.name, floor);
  lightDotFor(loser, RedDots.towerSeatLost);
}

/** Pays players for their seats. Then a neighbour without a seat who has reached its floor tries to win each one. */
function endDay(zone: Zone): void {
  for (const [floor, pid] of [...seats(zone)]) {
    const player = zone.world.accounts.get(pid);
    if (!player) continue;
    sendLetter(player, towerPay, lords.find(floor)!.reward, floor);
    const rival = neighbours(zone).findLast(
      (neighbour) => floorAt(neighbour.past) >= floor && !seatOf(zone, neighbour.pid),
    );
    if (!rival) continue;
    rival.dress();
    if (fightOut(sideOf(rival), sideOf(player), zone.world.between(0, 2 ** 32 - 1)).won) takeFrom(player, rival, floor);
  }
}

export const towerSeatsFeature = {
  requests: {
    /** Who has the seats, and when the player can fight for one again. */
    WAR_STAGEBAZHU: request({}, (player) => {
      const { zone, world, pid } = player;
      const { until } = savedRest(player);
      return {
        fightCd: until > world.now() ? Math.ceil(until / SECOND) : 0,
        fightingScore: powerOf(player),
        occupyLevel: seatOf(zone, pid),
        occupyList: [...seats(zone)].flatMap(([level, holder]) => {
          const lord = accountOf(world, holder);
          return lord ? { level, fightingScore: powerOf(lord), roleName: lord.name, pid: holder } : [];
        }),
      };
    }),

    /** Takes a free seat, or fights its holder. */
    WAR_STAGEBAZHUSTART: request({ level: id, targetPid: id }, (player, { level, targetPid }) => {
      requireOpen(player, Functions.towerSeats);
      const { zone, world, pid } = player;
      if (!lords.find(level) || !meets(player, `${FLOORS}_${level}`) || targetPid === pid) {
        throw new Refusal(Codes.missing);
      }
      if (savedRest(player).until > world.now()) throw new Refusal(Codes.resting);
      const isHeldBy = (holder: number) => (seats(zone).get(level) ?? 0) === holder;
      if (!isHeldBy(targetPid)) throw new Refusal(Refusals.changed);
      const lord = holderOf(zone, level);
      if (!lord) {
        sitDown(player, level);
        return;
      }
      lord.dress();
      const prize = `tower ${zone.id} ${level}`;
      return startBattle(player, {
        foes: sideOf(lord),
        prize,
        settle(won) {
          const holder = holderOf(zone, level);
          if (holder && holder.pid !== targetPid) {
            // Another player has taken the seat during the fight. So the player who was too late can fight again at
            // once.
            writeLog(player, Functions.tower, LATE, holder.name, level);
            return { late: holder.name };
          }
          if (!won) return undefined;
          savedRest(player).until = world.now() + tuned(Tuning.towerRest) * SECOND;
          // The opponent may have moved to another seat.
          if (holder) takeFrom(holder, player, level);
          else sitDown(player, level);
          decide(world, prize);
          return undefined;
        },
      });
    }),

    /** Ends the pause between two fights, for gold. */
    WAR_STAGEBAZHUCD: request({}, (player) => {
      const rest = savedRest(player);
      const left = rest.until - player.world.now();
      if (left <= 0) return;
      pay(player, some({ gold: Math.ceil(left / MINUTE) * tuned(Tuning.towerRestMinute) }));
      rest.until = 0;
    }),
  },
  midnight: endDay,
} satisfies Feature;
