import { createHmac, randomBytes } from 'node:crypto';
import { SECOND } from '../../src/engine/units';
import { type Feature, slice, transient } from '../core/feature';
import type { World } from '../core/world';
import { homeOf } from '../people/veteran';

// The calls that the client makes before it has a connection to a game server.

const NEEDS_REAL_NAME = 3;
const VERIFIED = 1;
const FAILED = 3;

/**
 * For tests: an account whose name begins with `UNVERIFIED` has to give a real name. One that begins with `OUT_OF_TIME`
 * has no time left to play.
 */
const UNVERIFIED = 'unverified';
const OUT_OF_TIME = 'outoftime';

/** Letters that an account's name has at most, as at the login. */
const LONGEST_ACCOUNT = 500;

/** Whether the login service restricts an account until its player has given a real name. */
const isRestricted = (openid: string): boolean => openid.startsWith(UNVERIFIED) || openid.startsWith(OUT_OF_TIME);

/** Restricted accounts whose players have given a real name. */
const savedAccounts = slice('loginService.verified', (_world: World) => new Set<string>());
const secret = transient((_world: World) => randomBytes(32));

export const loginServiceFeature = {
  http: {
    /** The channel's login check. There is no channel here, so the token is simply the account's name. */
    'api/user_info/': (_world, { form }) => ({ openid: form.token ?? '' }),

    /** The list of game servers, and what the account may do. */
    'api/zones/1/': (world, { form: { openid = '' }, host, port }) => {
      const used = world.zones.flatMap((zone) => zone.players.get(openid) ?? []);
      used.sort((a, b) => b.signedInAt - a.signedInAt);
      const last = used.length ? used.map((player) => player.zone) : homeOf(world, openid);
      const needsName = isRestricted(openid) && !savedAccounts(world).has(openid);
      const outOfTime = needsName && openid.startsWith(OUT_OF_TIME);
      return {
        server_list: world.zones.map((zone) => ({ id: zone.id, state: zone.state, ip: host, port })),
        last_server_list: last.map(({ id }) => id).join(';'),
        auth_status: needsName ? NEEDS_REAL_NAME : VERIFIED,
        remain_time: outOfTime ? 0 : undefined,
      };
    },

    /** Accepts a name and an identity number if they could be real. Neither is kept. */
    'openapi/idcard_auth/1/': (world, { form: { openid = '', name = '', idcode = '' } }) => {
      if (!name || !isIdentityNumber(idcode)) return { status: FAILED, auth_status: NEEDS_REAL_NAME };
      // Anybody can send this, so nothing is kept that nobody asks for.
      if (isRestricted(openid) && openid.length <= LONGEST_ACCOUNT) savedAccounts(world).add(openid);
      return { status: 0, auth_status: VERIFIED };
    },

    /** Signs what the page of a channel reports about a role. */
    'openapi/get_sign/': (world, { rest }) => {
      const timestamp = Math.floor(world.now() / SECOND);
      return { sign: createHmac('sha256', secret(world)).update(`${rest}${timestamp}`).digest('hex'), timestamp };
    },
  },
} satisfies Feature;

/** Whether a text can be an identity number: seventeen digits with a date of birth among them, then a digit or an X. */
export function isIdentityNumber(text: string): boolean {
  const [, year, month, day] = /^\d{6}(\d{4})(\d\d)(\d\d)\d{3}[\dX]$/.exec(text)?.map(Number) ?? [];
  const date = new Date(year, month - 1, day);
  return date.getMonth() === month - 1 && date.getDate() === day;
}
