import { Common } from '../core/Common';
import { Data } from '../core/mvc/data';
import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { platform } from '../engine/platform';
import { single } from '../engine/single';

/** A game server as the login service lists it. */
export interface ServerVo {
  id: number;
  /** 0 while the server is closed. */
  state: number;
  ip: string;
  port: number;
  name: string;
}

const SERVERS_PER_PAGE = 8;

/**
 * The way into the game: the servers to choose from, and the chosen one. `loginBtnChange` goes up when a login has
 * failed and another can be tried, `checkChange` when the channel has found nothing wrong with a text.
 */
export class LoginData extends Data.with({ update: 0, loginBtnChange: 0, checkChange: 0 }) {
  static get instance(): LoginData {
    return single(LoginData);
  }

  override readonly outlivesPlayer = true;
  /** Whether the login service has answered. */
  hasConnect = false;
  /** Pages to choose from. Page 0 holds the servers that the player knows. The newest servers come next. */
  areaArray: number[] = [];
  /** All servers, from the oldest to the newest. */
  listArray: ServerVo[] = [];
  /** Ids of the servers that the player knows, the last one first. */
  lastList: string[] = [];
  /** The chosen page, and the ids of its servers. */
  nowIdx = 0;
  list: (number | string)[] = [];
  curVo?: ServerVo;
  /** Socket address of the chosen server. */
  url = '';
  /** The account that was typed in the test build. */
  account = '';
  /** Whether the player still has to tick the agreement. */
  bol = false;
  /** One channel's own shop: whether it is open, and whether something new waits there. */
  davShopBol = false;
  davShopNote = false;
  /** What kind of text the channel is checking: 1 for all to read, 2 for one player, 3 a new name. */
  txtType = 0;

  getServer(id: number | string): ServerVo | undefined {
    return this.listArray.find((server) => server.id === Number(id));
  }

  /** The newest open server, or the oldest one if all are closed. */
  getNewSever(): ServerVo | undefined {
    return this.listArray.findLast(({ state }) => state > 0) ?? this.listArray[0];
  }

  /** Takes a new list of servers. */
  setServers(servers: ServerVo[]): void {
    this.listArray = servers.sort((a, b) => a.id - b.id);
    const pages = Math.ceil(servers.length / SERVERS_PER_PAGE);
    this.areaArray = [0, ...Array.from({ length: pages }, (_, k) => pages - k)];
    this.nowIdx = 0;
  }

  /** Fills the list of the chosen page. */
  setServiceList(): void {
    const [first, last] = this.placesOf(this.nowIdx);
    this.list = this.nowIdx ? this.listArray.slice(first - 1, last).map(({ id }) => id) : [...this.lastList];
  }

  /** The first and the last place on a page, counted from 1. */
  placesOf(page: number): [first: number, last: number] {
    return [SERVERS_PER_PAGE * (page - 1) + 1, SERVERS_PER_PAGE * page];
  }

  /** Finds the address of the chosen server. */
  setUrl(): void {
    if (!this.curVo) return;
    const { ip, port } = this.curVo;
    const server = `${ip}:${port}/websocket`;
    const relay = relayOf();
    if (relay) this.url = `wss://${getConfig(`relay${relay}`)}:8000/wss?url=${server}`;
    else if (Main.is_solt || Main.isDAVApp || Main.isCWE) {
      console.log('连接服务器地址：', getConfig('wssServer'));
      this.url = `${getConfig('wssServer')}wss?url=${server}`;
    } else this.url = `ws://${server}`;
  }

  /** A vertical position that moves down on longer screens. It moves by their extra height, divided by `divisor`. */
  getPanelPos(base = 0, divisor = 1): number {
    return base + Math.floor(Common.instance.panelNum / divisor);
  }

  /**
   * Remembers a choice on the device, so that players aren't asked again. Mode 1 remembers it, and mode 2 forgets it.
   */
  getGameXX(key: string, mode = 1): void {
    if (mode === 1) platform.storage.set(key, '1');
    else if (mode === 2) platform.storage.delete(key);
  }
  getGameXX1(key: string): boolean {
    return Boolean(Number(platform.storage.get(key)));
  }
  /** Whether the player has agreed to the terms that one channel shows before anything else. */
  getUseXX1(): boolean {
    return this.getGameXX1('SoltYxUse');
  }
}

/**
 * The relay through which pages loaded over HTTPS reach game servers. The configuration names its host, as in "relay3".
 * 0 means no relay.
 */
function relayOf(): number {
  const { PF_KAV, PF_KAV_MIN, PF_NEB, PF_BEX, PF_FEL, PF_TOM, PF_ZEB, PF_TIK, PF_OKA2, PF_OKA3, PF_OKA5 } = Main;
  const isSecure = Number(Main.loginVars.httpProtocol) === 1;
  if (Main.VERSION(PF_KAV_MIN, PF_NEB) || (isSecure && Main.VERSION(PF_BEX, PF_FEL, PF_KAV))) return 1;
  if (Main.VERSION(PF_TOM)) return 2;
  if (Main.VERSION(PF_ZEB, PF_TIK)) return 3;
  if (Main.is_ELO) return globalThis.isH5 ? 5 : 4;
  if (Main.VERSION(PF_OKA2)) return 6;
  if (Main.VERSION(PF_OKA3)) return 7;
  if (Main.VERSION(PF_OKA5)) return 8;
  if (Main.is_nak && getConfig('httpws') === 'wss') return 9;
  return Main.is_VAN ? 10 : 0;
}
