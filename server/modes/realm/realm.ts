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
import { call, expectFriends, help } from './boss';
import { bless, meet, offersAt, spoils } from './events';
import {
  ALTAR,
  endOf,
  enter,
  hasChanged,
  type Journey,
  journeyOf,
  rowOf,
  type Spot,
  SUMMONING,
  spotAt,
  stages,
  tellReached,
  travel,
} from './journey';
import { foesAt, heal, leave, post, postLone, tellSquad } from './squads';
import { reach, walk } from './ways';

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
  const spot = reach(journey, point);
  if (!spot) throw new Refusal(Codes.missing);
  return spot;
}

/** Goes on to the next stage, if the way is open and the player has never been there. */
function goOn(player: Player, journey: Journey): void {
  const { stage, reached, isOpen } = journey;
  if (!isOpen || stage < reached || !stages.find(stage + 1)) throw new Refusal(Codes.missing);
  enter(player, stage + 1);
}

/** Uses food or medicine. Refuses if no hero needs it. */
const cure = (isFallen: boolean) => (player: Player) => {
  if (!heal(travel(player), 1, isFallen)) throw new Refusal(Codes.notUsable);
  return '';
};

const posting = { hero: id, pos: id };

export const realmFeature = {
  requests: {
    /** Begins a stage. Players can choose it once, until the realm changes. */
    WAR_MIJINGZHANGJ: request({ stage: id }, (player, { stage }) => {
      if (travel(player).stage) throw new Refusal(Codes.missing);
      enter(player, stage);
    }),
    /** The map. */
    WAR_MIJINGCHAX: request({}, (player) => {
      const journey = travel(player);
      return { point: journey.point, ...mapOf(player, journey) };
    }),
    /** Walks towards a point. */
    WAR_MIJINGYDONG: request({ endPoint: id }, (player, { endPoint }) => walk(travel(player), endPoint)),
    /** Tells when this realm ends, and which stages are open. */
    WAR_MIJINGZHJIECHAX: request({}, (player) => {
      const { stage, passed } = travel(player);
      const open = stages.all.flatMap((row) => (row.stage <= passed + 1 ? row.stage : []));
      return { endTime: endOf(player.zone), stage, passIds: open };
    }),
    /** Does what there is to do at a point, or fights there. */
    WAR_MIJINGSHIJIANCHF: request({ endPoint: id }, (player, { endPoint }) => {
      const journey = travel(player);
      return meet(player, journey, near(journey, endPoint), () => mapOf(player, journey));
    }),
    /** The squad. The next two requests put a hero into it, and remove one. */
    WAR_HEROSCHAX: request({}, (player) => tellSquad(player, travel(player), travel(player).squad)),
    WAR_HEROSCHUAN: request(posting, (player, { hero, pos }) => {
      const journey = travel(player);
      post(player, journey, hero, pos);
      return tellSquad(player, journey, journey.squad);
    }),
    WAR_HEROSEND: request({ hero: id }, (player, { hero }) => {
      const journey = travel(player);
      journey.squad.delete(hero);
      return tellSquad(player, journey, journey.squad);
    }),
    /** Chooses the hero who fights alone. */
    WAR_ONE_HEROSCHUAN: request(posting, (player, { hero, pos }) => {
      const journey = travel(player);
      postLone(player, journey, hero, pos);
      return tellSquad(player, journey, journey.lone);
    }),
    WAR_ONE_HEROSEND: request({ hero: id }, (player, { hero }) => {
      const journey = travel(player);
      journey.lone.delete(hero);
      return tellSquad(player, journey, journey.lone);
    }),
    WAR_ONE_HEROSCHAX: request({}, (player) => tellSquad(player, travel(player), travel(player).lone)),
    /** The player's blessings. */
    WAR_MIJINGKEZHICHAX: request({}, (player) => travel(player).blessings),
    /** Goes on to the next stage. */
    WAR_MIJINGXIAZHANG: request({}, (player) => {
      const journey = travel(player);
      goOn(player, journey);
      return { stage: journey.stage, point: journey.point, ...mapOf(player, journey) };
    }),
    /** The monsters at a point, and the reward for beating them. */
    WAR_MIJINGDIF: request({ point: id }, (player, { point }) => {
      const journey = travel(player);
      const spot = spotAt(journey, point);
      if (!spot.foes) throw new Refusal(Codes.missing);
      const fighters = foesAt(spot).fighters.map(({ heroId, hp, values }, k) => [
        `${heroId}_${k}`,
        `${hp}_${values.hp}`,
      ]);
      const drop = spot.kind === SUMMONING ? rowOf(journey).summon_reward2 : rowOf(journey)[spoils[spot.kind]];
      return { boss: Object.fromEntries(fighters), reward: drops.find(drop)?.client_reward };
    }),
    /** The friends who were asked for help. */
    WAR_MIJINGFRIENDCHAX: request({}, (player) => [...travel(player).asked]),
    /** Helps a friend who has asked for it. */
    WAR_MIJINGFRIENDZHAND: request({ id }, (player, { id: pid }) => help(player, pid)),
    /** Asks friends for help. */
    WAR_MIJINGFRIENDLIST: request({ uids: list(id) }, (player, { uids }) => {
      travel(player);
      call(player, uids);
    }),
    /** Takes one of the blessings that an altar offers. */
    WAR_MIJINGQIANGHXZ: request({ endPoint: id, id }, (player, { endPoint, id: blessing }) => {
      const journey = travel(player);
      bless(player, journey, near(journey, endPoint), blessing);
    }),
  },
  uses: { [Items.rations]: cure(false), [Items.salve]: cure(true) },
  // The shop for iron sells more when the player has reached higher stages.
  shops: { [Shops.iron]: { sells: (player, { group }) => !group || group <= journeyOf(player).reached } },
  heroGone: (player, hero) => leave(journeyOf(player), hero.id),
  entered(player) {
    tellReached(player);
    expectFriends(player);
  },
  dress: (player) => void grant(player, PROVISIONS),
  midnight(zone) {
    if (hasChanged(zone)) for (const player of zone.players.values()) player.push(CHANGED, {});
  },
} satisfies Feature;
