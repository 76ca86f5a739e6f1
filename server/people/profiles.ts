import type { Values } from '../../src/config/growth';
import { some } from '../../src/config/items';
import { Tuning } from '../../src/config/tuning';
import { Rankings } from '../../src/modes/rankings/rules';
import { metBy } from '../activity/handbook';
import { wornTitle } from '../activity/targets/titles';
import { id, list, text } from '../core/body';
import { type Feature, request } from '../core/feature';
import { pay } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { tuned } from '../core/tables';
import type { Zone } from '../core/world';
import { fitsAsName } from '../core/writing';
import { type Hero, heroRecord, lineUp, sharedGains } from '../player/heroes';
import { spareName } from './names';
import { accountOf, neighbours, powerOf } from './neighbours';

/** What lists show of a player. */
const cardOf = (player: Player) => ({
  pid: player.pid,
  nickName: player.name,
  pictureId: player.pictureId,
  titleId: wornTitle(player),
});

/** A hero as others see it. Features add what the hero wears. */
function heroOf(player: Player, hero: Hero, shared: Values[]) {
  const { id: heroPid, heroId: heroid, stages: stage, ...record } = heroRecord(player, hero, shared);
  const sheet = { heroInfo: { heroPid, heroid, stage, ...record }, equips: [], treasures: [], stars: [] };
  return Object.assign(sheet, ...player.world.features.map(({ heroProfile }) => heroProfile?.(player, hero)));
}

/** All that others may know of a player. Fields that no feature fills are empty. */
function profileOf(player: Player) {
  const shared = sharedGains(player);
  const inOrder = lineUp(player).toSorted((a, b) => a.teamPos - b.teamPos);
  const profile = {
    pid: player.pid,
    name: player.name,
    level: player.level,
    fighting: powerOf(player),
    vipLv: player.vip,
    officialid: 0,
    // The client takes 0 for the highest grade.
    gradingid: 1,
    towerLevel: 0,
    ladderRanking: 0,
    // Never told to others, as the account's name is all that it takes to sign in here.
    openid: '',
    heroVos: inOrder.map((hero) => heroOf(player, hero, shared)),
    armsInfos: [],
    passiveSkills: [],
    petInfos: [],
    formationLv: [0],
    holyBeastSkill: {},
  };
  return Object.assign(profile, ...player.world.features.map((feature) => feature.profile?.(player)));
}

/** Ranks all people of a game server by a board. Those without any score are left out. */
export function ranked(
  zone: Zone,
  board: number,
  all: readonly Player[] = [...zone.players.values(), ...neighbours(zone)],
): { player: Player; value: number }[] {
  const count = zone.world.features.find(({ boards }) => boards?.[board])?.boards?.[board];
  if (!count) return [];
  return all
    .map((player) => ({ player, value: count(player) }))
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value);
}

/** Refuses unfit names, and those of other players. */
function checkName(player: Player, name: string): void {
  const width = name.split('').reduce((sum, letter) => sum + (letter.charCodeAt(0) < 127 ? 1 : 2), 0);
  if (width > tuned(Tuning.nameLength)) throw new Refusal(Codes.nameTooLong);
  if (!fitsAsName(name)) throw new Refusal(Codes.unfitWords);
  const all = [...player.zone.players.values(), ...neighbours(player.zone)];
  if (all.some((other) => other.name === name)) throw new Refusal(100390 /* 这个名字已经有人… */);
}

export const profilesFeature = {
  requests: {
    /** Names and faces for lists. */
    RE_ROLEXINGXI: request({ pidList: list(id) }, ({ world }, { pidList }) =>
      pidList.flatMap((pid) => {
        const player = accountOf(world, pid);
        return player ? [cardOf(player)] : [];
      }),
    ),
    /** All about one player. */
    WAR_SINGLEROLE: request({ pid: id }, ({ world }, { pid }) => {
      const player = accountOf(world, pid);
      if (!player) throw new Refusal(Codes.missing);
      return profileOf(player);
    }),
    /** Changes the player's portrait. */
    RE_TOUXIANG: request({ id }, (player, body) => {
      if (body.id !== player.roleid && !metBy(player).includes(body.id)) throw new Refusal(Codes.missing);
      player.pictureId = body.id;
    }),
    RE_GAINAME: request({ name: text }, (player, body) => {
      const name = body.name.normalize();
      checkName(player, name);
      pay(player, some({ nameCard: 1 }));
      player.name = name;
      player.world.notify('renamed', player);
    }),
  },
  newRole(player) {
    const names = new Set([...player.world.accounts.values()].map(({ name }) => name));
    player.name = spareName(player, (name) => names.has(name)) ?? player.name;
  },
  boards: {
    [Rankings.power]: powerOf,
    [Rankings.level]: ({ level }) => level,
    [Rankings.campaign]: ({ dungeonId }) => dungeonId,
  },
} satisfies Feature;
