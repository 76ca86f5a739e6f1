import { createHash, randomUUID } from 'node:crypto';
import { SECOND } from '../../src/engine/units';
import type { AddedAtLogin } from '../contract';
import { id, readBody, text } from '../core/body';
import { type Entrance, type Feature, request } from '../core/feature';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { noteDay } from '../core/seen';
import { createAccount, hasPast } from '../people/veteran';

/** Ends a client's run with the notice that its account has signed in elsewhere. */
const SIGNED_IN_ELSEWHERE = 1005;

/**
 * A hash of the token with which a client reconnects. The save holds only this, so nobody can sign in with what it
 * contains.
 */
const traceOf = (token: string): string => createHash('sha256').update(token).digest('hex');

export const entrances = {
  /** CMD_LOGIN: signs an account in, and creates its role on the game server where there is none. */
  1000: (world, body, isGuest) => {
    const { openid, sid } = readBody({ openid: text, sid: id }, body);
    const zone = world.zones.find((zone) => zone.id === sid);
    if (!zone?.open) throw new Refusal(Codes.closed);
    if (isGuest && hasPast(openid)) throw new Refusal(Codes.hostOnly);
    const known = zone.players.get(openid);
    const player = known ?? createAccount(zone, openid);
    player.startDay();
    player.signedInAt = world.now();
    const reconntionToken = randomUUID();
    player.session = traceOf(reconntionToken);
    const reply = { ...loginReply(player, !known && !player.past), reconntionToken };
    return { player, reply, notice: SIGNED_IN_ELSEWHERE };
  },

  /** CHONGXING_LOGIN: signs a client in again that has lost its connection, also after a restart of the server. */
  1018: (world, body) => {
    const { reconntionToken } = readBody({ reconntionToken: text }, body);
    const trace = traceOf(reconntionToken);
    const player = [...world.accounts.values()].find(({ session }) => session === trace);
    if (!player) throw new Refusal(Codes.signedOut);
    player.startDay();
    const { pid, roleid, dungeonId, level, exp, zone } = player;
    return { player, reply: { pid, roleid, dungeonId, level, exp, msid: zone.id } };
  },
} satisfies Record<number, Entrance>;

/** The first state of the client's player record, with the fields that features add. */
function loginReply(player: Player, isNew: boolean) {
  const { pid, name, roleid, pictureId, dungeonId, passCnt, level, exp, vip, zone, resources } = player;
  const reply = {
    state: isNew ? '0' : '1',
    pid,
    nickname: name,
    roleid,
    pictureId,
    dungeonId,
    passCnt,
    level,
    exp,
    vip,
    gold: resources.gold ?? 0,
    copper: resources.copper ?? 0,
    heroExp: resources.hero_exp ?? 0,
    iron: resources.iron ?? 0,
    heroSoul: resources.hero_soul ?? 0,
    arrow: resources.arrow ?? 0,
    renown: resources.renown ?? 0,
    heroPoint: resources.hero_point ?? 0,
    starPoint: resources.star_point ?? 0,
    stardust: resources.stardust ?? 0,
    active: resources.active ?? 0,
    achieve: resources.achieve ?? 0,
    lordPoint: resources.lord_points ?? 0,
    gongxun: resources.gongxun ?? 0,
    msMedal: resources.ms_medal ?? 0,
    dragonCoin: resources.dragon_coin ?? 0,
    hd_shenchong: resources.hd_shenchong ?? 0,
    hd_shenqi: resources.hd_shenqi ?? 0,
    /** All resources again, by their coding. */
    resData: resources,
    createRoleTime: Math.floor(player.createdAt / SECOND),
    oppenServerTime: Math.floor(zone.opensAt / SECOND),
    msid: zone.id,
    // The page of a channel may need `sign` and `timestamp`. This server asks for no signature.
    sign: '',
    timestamp: Math.floor(player.world.now() / SECOND),
  };
  const added = player.world.features.map((feature) => feature.loginReply?.(player));
  return { ...reply, ...(Object.assign({}, ...added) as AddedAtLogin) };
}

export const loginFeature = {
  requests: {
    /** A channel has renewed its login code. The session goes on as it is. */
    RE_LOGIN: request({}, () => undefined),
    /** The clock that the client goes by, in milliseconds. */
    WAR_TIME: request({}, (player) => {
      noteDay(player);
      return player.world.now();
    }),
  },
} satisfies Feature;

/** A plain `Feature`, as the login's reply is typed by what all other features say. */
export const entranceFeature: Feature = { entrances };
