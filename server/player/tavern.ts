import { Functions } from '../../src/config/functions';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { assign } from '../../src/engine/assign';
import { HOUR } from '../../src/engine/units';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { PER_BOTTLE } from '../../src/player/recruit/rules';
import type { RecruitVo } from '../../src/player/recruit/tables';
import { count, id } from '../core/body';
import { countDeed } from '../core/deeds';
import { type Feature, request, slice } from '../core/feature';
import { isOpen, requireOpen } from '../core/gates';
import { grant, grantQuietly, pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { noteTurn, requireTurn } from '../core/seen';
import { type Row, rows, tuned } from '../core/tables';
import { heroesMet, isAwaited } from './heroes';

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
const needs = rows<Row<typeof RecruitVo>>('hero_recruit', 'type', 'quality');

const TURN_KEY = 'tavern';
const NEED_KIND = 2;
const GUEST_COUNT = 5;
const STAY_TIME = 8 * HOUR;

interface Guest {
  heroId: number;
  /** How well the guest knows the player; -1 once the hero has joined. */
  intimacy: number;
}

const Refusals = { gone: 100311 /* 这位客人已经离开 */ } as const;

const saved = slice('tavern', () => ({ guests: [] as Guest[], leaveAt: 0 }));

const leaveIn = (player: Player): number => Math.max(0, saved(player).leaveAt - player.world.now());

/** How likely a guest has each grade, in percent. */
const chances: Record<number, number> = { 4: 50, 5: 42, 6: 8 };
/**
 * Up to this stage no guest has the best grade. The drinks that new players get have to be enough for their first
 * guest.
 */
const LAST_EASY_STAGE = 5;
/** The best grade of guests up to that stage. */
const BEST_EASY_GRADE = 5;

const peopleFor = (player: Player) =>
  heroRows.all.filter(({ id, recruit_pub }) => recruit_pub === 1 && !isAwaited(player, id));
const gradeOf = ({ heroId }: Guest): number => heroRows.find(heroId)!.quality!;

function invite(player: Player): void {
  const { world } = player;
  const guests: Guest[] = [];
  const people = peopleFor(player).filter(
    ({ quality }) => player.dungeonId > LAST_EASY_STAGE || quality! <= BEST_EASY_GRADE,
  );
  while (guests.length < GUEST_COUNT && people.length) {
    const hero = world.pick(people, ({ quality }) => chances[quality] ?? 100);
    people.splice(people.indexOf(hero), 1);
    guests.push({ heroId: hero.id, intimacy: 0 });
  }
  assign(saved(player), { guests, leaveAt: world.now() + STAY_TIME });
}

/** Bottles that the player gets back when guests go: a part of what they have drunk. */
function refundOf(guests: Guest[]): number {
  const liking = guests.reduce((sum, { intimacy }) => sum + Math.max(0, intimacy), 0);
  return Math.floor(((liking / tuned(Tuning.bottleLiking)) * tuned(Tuning.bottlesBack)) / 100);
}
const bottlesOf = (count: number): string => (count > 0 ? some({ liqueur: count }) : '');

/**
 * Before the first drink, the best guest should be a hero whom the player hasn't had yet. This replaces the guest by
 * another of the same grade, if there is one. The player may have got the hero after the guest sat down.
 */
function seatSomebodyNew(player: Player, guests: Guest[]): void {
  const met = heroesMet(player);
  const best = guests.reduce((guest, other) => (gradeOf(other) > gradeOf(guest) ? other : guest));
  if (!met.has(best.heroId) || guests.some(({ intimacy }) => intimacy)) return;
  const isHere = (id: number) => guests.some(({ heroId }) => heroId === id);
  const strangers = peopleFor(player).filter(
    ({ id, quality }) => quality === gradeOf(best) && !met.has(id!) && !isHere(id!),
  );
  if (strangers.length) best.heroId = player.world.pick(strangers).id!;
}

/** Returns the guests for the client, and remembers that the client has seen them. */
function listGuests(player: Player): Guest[] {
  const guests = guestsOf(player);
  seatSomebodyNew(player, guests);
  noteTurn(player, TURN_KEY, saved(player).leaveAt);
  return guests;
}

/** The present guests. New ones come if the time of the last ones is up. */
function guestsOf(player: Player): Guest[] {
  requireOpen(player, Functions.tavern);
  if (leaveIn(player) === 0) {
    grant(player, bottlesOf(refundOf(saved(player).guests)));
    invite(player);
  }
  return saved(player).guests;
}

/** Time until other guests come. 0 if the tavern is closed to the player. */
export function guestsLeaveIn(player: Player): number {
  if (isOpen(player, Functions.tavern)) guestsOf(player);
  return leaveIn(player);
}

/** A guest who hasn't joined yet, and the intimacy that makes the hero join for certain. */
function guestOf(player: Player, heroId: number): [Guest, need: number] {
  const guest = guestsOf(player).find((guest) => guest.heroId === heroId && guest.intimacy >= 0);
  if (!guest) throw new Refusal(Refusals.gone);
  const need = needs.find(NEED_KIND, heroRows.find(heroId)!.quality)?.intimacy;
  if (!need) throw new Refusal(Codes.missing);
  return [guest, need];
}

export const tavernFeature = {
  requests: {
    RECRUIT_HERO_INFO: request({}, listGuests),
    /** Gives a guest bottles, no more than necessary. */
    RECRUIT_DRINK: request({ heroId: id, itemCnt: count }, (player, { heroId, itemCnt }) => {
      const [guest, need] = guestOf(player, heroId);
      if (guest.intimacy + (itemCnt - 1) * PER_BOTTLE >= need) throw new Refusal(Codes.wellKnown);
      pay(player, some({ liqueur: itemCnt }));
      guest.intimacy += itemCnt * PER_BOTTLE;
    }),
    /**
     * Invites a guest to join. The answer is empty if the hero joins, otherwise it is the number of bottles that come
     * back
     */
    RECRUIT_HERO: request({ heroId: id }, (player, { heroId }) => {
      const [guest, need] = guestOf(player, heroId);
      if (guest.intimacy === 0) throw new Refusal(Codes.hardlyKnown);
      if (player.world.random() < guest.intimacy / need) {
        guest.intimacy = -1;
        grant(player, `[hero:${heroId}:1]`);
        countDeed(player, 'recruit');
        return undefined;
      }
      const bottles = refundOf([guest]);
      guest.intimacy = 0;
      grantQuietly(player, bottlesOf(bottles));
      return bottles;
    }),
    /** Replaces the guests, for gold. */
    RECRUIT_REFRESH: request({}, (player) => {
      const before = guestsOf(player);
      // New guests may have come by themselves. The player shouldn't pay to send away guests whom they haven't seen.
      requireTurn(player, TURN_KEY, saved(player).leaveAt);
      pay(player, some({ gold: tuned(Tuning.otherGuests) }));
      grantQuietly(player, bottlesOf(refundOf(before)));
      invite(player);
      return listGuests(player);
    }),
  },
} satisfies Feature;
