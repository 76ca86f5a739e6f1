import { Data } from '../core/mvc/data';
import { platform } from '../engine/platform';
import { single } from '../engine/single';

/** A game server as the login service lists it. */
export interface ServerVo {
  id: number;
  /** 0 while it is closed. */
  state: number;
  ip: string;
  port: number;
}

/**
 * The way into the game: the servers to choose from, and the chosen one. `checkChange` goes up when the channel has
 * found nothing wrong with a text that the player wrote.
 */
export class LoginData extends Data.with({ update: 0, checkChange: 0 }) {
  static get instance(): LoginData {
    return single(LoginData);
  }

  /** The login service has answered. */
  hasConnect = false;
  /** From the oldest to the newest. */
  listArray: ServerVo[] = [];
  curVo?: ServerVo;
  /** Socket address of the chosen server. */
  url = '';
  /** One channel's own shop: whether it is open, and whether something new waits there. */
  davShopBol = false;
  davShopNote = false;
  /** Carried by the login request. */
  account = '';

  getServer(id: number | string): ServerVo | undefined {
    return this.listArray.find((server) => server.id === Number(id));
  }

  /** Choices that the device remembers, as not to be asked again: mode 1 keeps one, 2 forgets it. */
  getGameXX(key: string, mode = 1): void {
    if (mode === 1) platform.storage.set(key, '1');
    else if (mode === 2) platform.storage.delete(key);
  }
  getGameXX1(key: string): boolean {
    return Number(platform.storage.get(key)) > 0;
  }

  /** The newest open one, or the first when all are closed. */
  getNewSever(): ServerVo | undefined {
    return this.listArray.findLast(({ state }) => state > 0) ?? this.listArray[0];
  }
}
