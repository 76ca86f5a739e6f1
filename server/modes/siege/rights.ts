import { Functions } from '../../../src/config/functions';
import { HOUR, SECOND } from '../../../src/engine/units';
import { isMain } from '../../../src/modes/siege/rules';
import type { SeigeAuthChangeEvent } from '../../../src/modes/siege/SeigeEvents';
import type { SeigeAuthVo } from '../../../src/modes/siege/tables';
import { id } from '../../core/body';
import { type Feature, request, slice } from '../../core/feature';
import { isOpen } from '../../core/gates';
import type { Player, Push } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import type { Zone } from '../../core/world';
import { accountOf, Neighbour } from '../../people/neighbours';
import { cities, townOf } from './towns';

// The owner of a capital can open a right for all players, once a day. `Rights` has their ids.

type Right = 1 | 2 | 3;
const all: Right[] = [1, 2, 3];
const rights = rows<Row<typeof SeigeAuthVo>>('city_auth');
const capitals: Record<Right, number> = { 1: 139, 2: 126, 3: 117 };
const STATES: Push<SeigeAuthChangeEvent> = 2809;
/** The hour at which neighbours open their rights. */
const usualHours: Record<Right, number> = { 1: 12, 2: 18, 3: 20 };

interface Opening {
  at: number;
  holder: Player;
}
const saved = slice('rights', (_zone: Zone): { [right in Right]?: Opening } => ({}));

const holderOf = (zone: Zone, right: Right): Player | undefined =>
  accountOf(zone.world, townOf(zone, capitals[right])?.holder ?? 0);

const usualTime = ({ world }: Zone, right: Right): number => world.today() + usualHours[right] * HOUR;
/** Today's opening of a right, if there was one. */
function openingOf(zone: Zone, right: Right): Opening | undefined {
  const { world } = zone;
  const opening = saved(zone)[right];
  if (opening && opening.at >= world.today()) return opening;
  const holder = holderOf(zone, right);
  const at = usualTime(zone, right);
  return holder instanceof Neighbour && at <= world.now() ? { at, holder } : undefined;
}

/** Saves who has opened rights today, as the capitals may get other owners. */
export function keepOpenings(zone: Zone): void {
  for (const right of all) saved(zone)[right] = openingOf(zone, right);
}

const secondsLeft = (zone: Zone, right: Right): number => {
  const opening = openingOf(zone, right);
  return opening ? rights.find(right)!.time - Math.floor((zone.world.now() - opening.at) / SECOND) : 0;
};

/** How many percent more a right gives everybody at the moment. */
export const bonusOf = (zone: Zone, right: Right): number =>
  secondsLeft(zone, right) > 0 ? Number(rights.find(right)!.effect) : 0;

/** Whether a player may open a right: as owner of its capital, or as owner of all main towns. */
function mayOpen({ zone, pid }: Player, right: Right): boolean {
  const isKing = cities.all.every((city) => !isMain(city) || townOf(zone, city.id)?.holder === pid);
  return isKing || holderOf(zone, right)?.pid === pid;
}

/**
 * A right's state for the client. `time` are the seconds that are left. 0 means that the player can open the right, -1
 * that it is over for today. Without a `time`, somebody else has to open it.
 */
function stateOf(player: Player, authId: Right) {
  const opening = openingOf(player.zone, authId);
  const left = secondsLeft(player.zone, authId);
  if (!opening) return { authId, time: mayOpen(player, authId) ? 0 : undefined };
  return { authId, time: left > 0 ? left : -1, name: opening.holder.name };
}

function sendRights(player: Player, which = all): void {
  if (which.length && isOpen(player, Functions.siege))
    player.push(
      STATES,
      which.map((right) => stateOf(player, right)),
    );
}

/** Tells players whose claim to a right may have changed, as a main town has another owner. */
export function sendClaims(zone: Zone, pids: number[]): void {
  const waiting = all.filter((right) => !openingOf(zone, right));
  for (const player of zone.players.values()) if (pids.includes(player.pid)) sendRights(player, waiting);
}

function sendToAll(zone: Zone, right: Right): void {
  for (const player of zone.players.values()) sendRights(player, [right]);
}

/** Tells a player of today's rights: now, and when those of neighbours begin and end. */
function keepTelling(player: Player): void {
  sendRights(player);
  const { world, zone } = player;
  for (const right of all) {
    const at = usualTime(zone, right);
    const tell = () => {
      if (openingOf(zone, right)?.holder instanceof Neighbour) sendRights(player, [right]);
    };
    for (const due of [at, at + rights.find(right)!.time * SECOND]) {
      if (due > world.now()) player.after(due - world.now(), tell);
    }
  }
}

export const rightsFeature = {
  requests: {
    SEIGE_AUTH_OPEN: request({ authId: id }, (player, { authId }) => {
      const right = all.find((one) => one === authId);
      if (!right) throw new Refusal(Codes.missing);
      // Another player has opened the right, or taken the capital.
      if (openingOf(player.zone, right) || !mayOpen(player, right)) throw new Refusal(Codes.changed);
      const { zone, world } = player;
      saved(zone)[right] = { at: world.now(), holder: player };
      world.afterReply(() => sendToAll(zone, right));
      world.after(rights.find(right)!.time * SECOND, () => sendToAll(zone, right));
    }),
  },
  entered: keepTelling,
  midnight(zone) {
    for (const player of zone.players.values()) if (player.link) keepTelling(player);
  },
} satisfies Feature;
