import { Items, some } from '../../../src/config/items';
import { Shops } from '../../../src/config/shops';
import type { DropVo } from '../../../src/config/tables/DropDefinition';
import type { MiJingChangeEvent } from '../../../src/modes/realm/MiJingEvents';
import { id, list } from '../../core/body';
import { type Feature, request } from '../../core/feature';
import { grant } from '../../core/goods';
import type { Player, Push } from '../../core/player';
import { Codes, Refusal } from '../../core/refusal';
import { type Row, rows } from '../../core/tables';
import { callFriends, expectFriends, helpFriend } from './boss';
import { actAt, chooseBlessing, offersAt, spoilColumns } from './events';
import {
  ALTAR,
  endOf,
  enterStage,
  hasChanged,
  type Journey,
  journeyOf,
  openJourney,
  realmRowOf,
  type Spot,
  SUMMONING,
  sendReached,
  spotAt,
  stages,
} from './journey';
import { foesAt, healHeroes, leaveSquad, postHero, postLoneHero, squadRecord } from './squads';
import { spotInReach, walkTo } from './ways';

/** Push: the realm has changed. */
const CHANGED: Push<MiJingChangeEvent> = 7018;
/** What a veteran has for the realm. */
const PROVISIONS = some({ torch: 8, rope: 6, challenge: 6, poisonPearl: 5, mirror: 2, rations: 3, salve: 2 });
const drops = rows<Row<typeof DropVo>>('drop_list');

/** A point as the map shows it. */
function stateOf(player: Player, spot: Spot) {
  const { kind: typeId, foes: monsterId, isPaid, isAwake, wounds } = spot;
  const state = { typeId, monsterId, sign: Number(isPaid), showBoss: Number(isAwake) };
  if (typeId === ALTAR) return { ...state, raIds: offersAt(player, spot) };
  if (!wounds.size || !monsterId) return state;
  const sum = (all: number[]) => all.reduce((total, one) => total + one, 0);
  const { fighters } = foesAt(spot);
  return { ...state, hp: sum(fighters.map(({ hp = 0 }) => hp)), maxHp: sum(fighters.map(({ values }) => values.hp)) };
}

const mapOf = (player: Player, { isOpen, spots, fight: battleNum }: Journey) => ({
  battleNum,
  idMap: {
    isNext: isOpen,
    bossInfoMap: Object.fromEntries([...spots].map(([point, spot]) => [point, stateOf(player, spot)])),
  },
});

/** What is at a point. Refuses if the player can't reach it. */
function near(journey: Journey, point: number): Spot {
  const spot = spotInReach(journey, point);
  if (!spot) throw new Refusal(Codes.missing);
  return spot;
}

/** Goes on to the next stage, if the way is open and the player has never been there. */
function enterNextStage(player: Player, journey: Journey): void {
  const { stage, reached, isOpen } = journey;
  if (!isOpen || stage < reached || !stages.find(stage + 1)) throw new Refusal(Codes.missing);
  enterStage(player, stage + 1);
}

/** Uses food or medicine. Refuses if no hero needs it. */
const cure = (isFallen: boolean) => (player: Player) => {
  if (!healHeroes(openJourney(player), 1, isFallen)) throw new Refusal(Codes.notUsable);
  return '';
};

const posting = { hero: id, pos: id };

export const realmFeature = {
  requests: {
    /** Begins a stage. Players can choose it once, until the realm changes. */
    WAR_MIJINGZHANGJ: request({ stage: id }, (player, { stage }) => {
      if (openJourney(player).stage) throw new Refusal(Codes.missing);
      enterStage(player, stage);
    }),
    /** The map. */
    WAR_MIJINGCHAX: request({}, (player) => {
      const journey = openJourney(player);
      return { point: journey.point, ...mapOf(player, journey) };
    }),
    /** Walks towards a point. */
    WAR_MIJINGYDONG: request({ endPoint: id }, (player, { endPoint }) => walkTo(openJourney(player), endPoint)),
    /** Tells when this realm ends, and which stages are open. */
    WAR_MIJINGZHJIECHAX: request({}, (player) => {
      const { stage, passed } = openJourney(player);
      const open = stages.all.flatMap((row) => (row.stage <= passed + 1 ? row.stage : []));
      return { endTime: endOf(player.zone), stage, passIds: open };
    }),
    /** Does what there is to do at a point, or fights there. */
    WAR_MIJINGSHIJIANCHF: request({ endPoint: id }, (player, { endPoint }) => {
      const journey = openJourney(player);
      return actAt(player, journey, near(journey, endPoint), () => mapOf(player, journey));
    }),
    /** The squad. The next two requests put a hero into it, and remove one. */
    WAR_HEROSCHAX: request({}, (player) => squadRecord(player, openJourney(player), openJourney(player).squad)),
    WAR_HEROSCHUAN: request(posting, (player, { hero, pos }) => {
      const journey = openJourney(player);
      postHero(player, journey, hero, pos);
      return squadRecord(player, journey, journey.squad);
    }),
    WAR_HEROSEND: request({ hero: id }, (player, { hero }) => {
      const journey = openJourney(player);
      journey.squad.delete(hero);
      return squadRecord(player, journey, journey.squad);
    }),
    /** Chooses the hero who fights alone. */
    WAR_ONE_HEROSCHUAN: request(posting, (player, { hero, pos }) => {
      const journey = openJourney(player);
      postLoneHero(player, journey, hero, pos);
      return squadRecord(player, journey, journey.lone);
    }),
    WAR_ONE_HEROSEND: request({ hero: id }, (player, { hero }) => {
      const journey = openJourney(player);
      journey.lone.delete(hero);
      return squadRecord(player, journey, journey.lone);
    }),
    WAR_ONE_HEROSCHAX: request({}, (player) => squadRecord(player, openJourney(player), openJourney(player).lone)),
    /** The player's blessings. */
    WAR_MIJINGKEZHICHAX: request({}, (player) => openJourney(player).blessings),
    /** Goes on to the next stage. */
    WAR_MIJINGXIAZHANG: request({}, (player) => {
      const journey = openJourney(player);
      enterNextStage(player, journey);
      return { stage: journey.stage, point: journey.point, ...mapOf(player, journey) };
    }),
    /** The monsters at a point, and the reward for beating them. */
    WAR_MIJINGDIF: request({ point: id }, (player, { point }) => {
      const journey = openJourney(player);
      const spot = spotAt(journey, point);
      if (!spot.foes) throw new Refusal(Codes.missing);
      const fighters = foesAt(spot).fighters.map(({ heroId, hp, values }, k) => [
        `${heroId}_${k}`,
        `${hp}_${values.hp}`,
      ]);
      const drop =
        spot.kind === SUMMONING ? realmRowOf(journey).summon_reward2 : realmRowOf(journey)[spoilColumns[spot.kind]];
      return { boss: Object.fromEntries(fighters), reward: drops.find(drop)?.client_reward };
    }),
    /** The friends who were asked for help. */
    WAR_MIJINGFRIENDCHAX: request({}, (player) => [...openJourney(player).asked]),
    /** Helps a friend who has asked for it. */
    WAR_MIJINGFRIENDZHAND: request({ id }, (player, { id: pid }) => helpFriend(player, pid)),
    /** Asks friends for help. */
    WAR_MIJINGFRIENDLIST: request({ uids: list(id) }, (player, { uids }) => {
      openJourney(player);
      callFriends(player, uids);
    }),
    /** Takes one of the blessings that an altar offers. */
    WAR_MIJINGQIANGHXZ: request({ endPoint: id, id }, (player, { endPoint, id: blessing }) => {
      const journey = openJourney(player);
      chooseBlessing(player, journey, near(journey, endPoint), blessing);
    }),
  },
  uses: { [Items.rations]: cure(false), [Items.salve]: cure(true) },
  // The shop for iron sells more when the player has reached higher stages.
  shops: { [Shops.iron]: { sells: (player, { group }) => !group || group <= journeyOf(player).reached } },
  heroGone: (player, hero) => leaveSquad(journeyOf(player), hero.id),
  entered(player) {
    sendReached(player);
    expectFriends(player);
  },
  dress: (player) => void grant(player, PROVISIONS),
  midnight(zone) {
    if (hasChanged(zone)) for (const player of zone.players.values()) player.push(CHANGED, {});
  },
} satisfies Feature;
