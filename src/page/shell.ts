import { offerRetry, reloadPage } from './retry';

type PageFunctions = Record<string, (...args: any[]) => void>;

/** What the page, the app around it and the client have in common. */
export interface Page {
  /** Login and channel variables; all three write and read them. */
  loginVars: Record<string, any>;
  /** Functions that the client calls by name, where the page has them. A channel's page adds its own. */
  functions: PageFunctions;
  /** Functions that a text from the app may call, and nothing else. The client adds its own. */
  callbacks: PageFunctions;
  /** How far the way into the game is when the client takes over, from 0 to 1. */
  loaded: number;
  /** What the client draws on. */
  canvas?: HTMLCanvasElement;
}

const roleFields =
  'infoType roleId roleName roleLevel serverId serverName roleCreateTime fightValue moneyNum vip roleLevelTime partyId partyName partyRoleId partyRoleName gender professionId profession friendList attach';
const orderFields =
  'uid appid serverId serverName roleId roleName roleLevel cpOrderId money productId productName productDesc count quantifier time extString';

const GUEST = 'guest';

export function createPage(): Page {
  const loginVars: Page['loginVars'] = {};
  const torefresh = () => void reloadPage();
  const jiemianshuax = () => {
    delete loginVars.token;
    torefresh();
  };
  const toLogOut = () => {
    delete loginVars.token;
    tellShell('loginPf');
  };
  return {
    loginVars,
    loaded: 0,
    functions: {
      getNativeFun: tellShell,
      loginWithServerId: (role) => tellFields('loginWithServerId', roleFields, role),
      pay: (order) => tellFields('pay', orderFields, order),
      startGame: () => tellShell('startGame'),
      bindgame: () => tellShell('bindgame'),
      toService: () => tellShell('toService'),
      /** 1 = the user agreement, anything else = the privacy policy. */
      toWanjYsiXX: (text) => tellShell(`toWanjYsiXX=${text}`),
      toGameICPXT: () => tellShell(`toGameICPXT=${setting('registry-site')}`),
      torefresh,
      offerRetry: () => offerRetry(),
      jiemianshuax,
      toLogOut,
    },
    callbacks: {
      setAppId: (id) => (loginVars.appid = id),
      setUid: (id) => (loginVars.uid = id),
      torefresh,
      jiemianshuax,
      toLogOut,
    },
  };
}

/**
 * The account where no channel knows the player: the one that the address names, or else one that only this device
 * knows. Its name alone opens an account, so nobody may guess it.
 */
export function accountOf(address: string, device = () => localStorage): string {
  const named = new URLSearchParams(address).get('account');
  if (named) return named;
  const random = crypto.getRandomValues(new Uint32Array(4));
  const guest = `guest${Array.from(random, (part) => part.toString(36)).join('')}`;
  try {
    const known = device().getItem(GUEST);
    if (known) return known;
    device().setItem(GUEST, guest);
  } catch {
    // A device that keeps nothing is a new player each time.
  }
  return guest;
}

/** Sends a text to the app, if there is one around the page. */
export function tellShell(text: string): void {
  globalThis.nativeShell?.postMessage(text);
}

/** Reports come without a record from screens that have none: there is nothing to tell then. */
function tellFields(name: string, fields: string, record?: Record<string, unknown>): void {
  if (record) tellShell([name, ...fields.split(' ').map((field) => record[field] ?? '')].join('='));
}

/** A text from the app: a login token, or the name of a callback and up to six arguments. */
export function hearShell({ loginVars, callbacks }: Page, text: string): void {
  if (text.startsWith('sendTokens_')) {
    if (loginVars.token) return;
    loginVars.token = text.slice('sendTokens_'.length);
    globalThis.isToken = true;
    globalThis.hasInitSdk = true;
    callbacks.login?.();
    return;
  }
  const [name, ...args] = text.split('_');
  if (Object.hasOwn(callbacks, name)) callbacks[name](...args.slice(0, 6));
}

/** A value that the page's head holds, so that each channel's page can have its own. */
export function setting(name: string): string {
  return document.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content ?? '';
}
