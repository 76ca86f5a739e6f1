import { offerRetry, reloadPage } from './retry';

type PageFunctions = Record<string, (...args: any[]) => void>;

/** What the page, the app around it and the client share. */
export interface Page {
  /** Values of the login and the channel. The page, the app and the client all read and change them. */
  loginVars: Record<string, any>;
  /** Functions that the client calls by name, if the page has them. A channel's page can add its own. */
  functions: PageFunctions;
  /** The only functions that a text from the app can call. The client adds its own. */
  callbacks: PageFunctions;
  /** The canvas on which the client draws. */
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
    sendToApp('loginPf');
  };
  return {
    loginVars,
    functions: {
      getNativeFun: sendToApp,
      loginWithServerId: (role) => tellFields('loginWithServerId', roleFields, role),
      pay: (order) => tellFields('pay', orderFields, order),
      startGame: () => sendToApp('startGame'),
      bindgame: () => sendToApp('bindgame'),
      toService: () => sendToApp('toService'),
      /** 1 shows the user agreement, and anything else the privacy policy. */
      toWanjYsiXX: (text) => sendToApp(`toWanjYsiXX=${text}`),
      toGameICPXT: () => sendToApp(`toGameICPXT=${setting('registry-site')}`),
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
 * Returns the account for a player whom no channel has signed in. The address can name it. Otherwise this device gets
 * its own account with a random name. Nobody must be able to guess the name, as it is enough to sign in.
 */
export function accountOf(address: string): string {
  const named = new URLSearchParams(address).get('account');
  if (named) return named;
  const random = crypto.getRandomValues(new Uint32Array(4));
  let guest = `guest${Array.from(random, (part) => part.toString(36)).join('')}`;
  try {
    // Safari empties this storage after a week without a visit, but keeps the cookie that the server has set.
    guest = localStorage.getItem(GUEST) ?? /\bguest=(guest\w+)/.exec(document.cookie)?.[1] ?? guest;
    localStorage.setItem(GUEST, guest);
  } catch {
    // A device that stores nothing gets a new account each time.
  }
  return guest;
}

/** Sends a text to the app, if there is one around the page. */
export function sendToApp(text: string): void {
  globalThis.nativeShell?.postMessage(text);
}

/** Sends fields of a record to the app. Some screens have no record, and then nothing is sent. */
function tellFields(name: string, fields: string, record?: Record<string, unknown>): void {
  if (record) sendToApp([name, ...fields.split(' ').map((field) => record[field] ?? '')].join('='));
}

/** Handles a text from the app. It is a login token, or the name of a callback with up to six arguments. */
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

/** Reads a setting from the page's head, where each channel's page can have its own value. */
export function setting(name: string): string {
  return document.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content ?? '';
}
