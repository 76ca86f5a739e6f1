import { single } from '../../engine/single';

/** What the channel offers its players besides the game. All values are 0 until the login has sent them. */
class GameSettings {
  has_micro_client = 0;
  is_focus = 0;
  is_share = 0;
  is_realverify = 0;
}

/** The publishing channel of this client, and the functions of the page around it. */
export class Main {
  static readonly PF_KAV = 2333;
  static readonly PF_KAV_MIN = 2334;
  static readonly PF_LOR = 2335;
  static readonly PF_TIK = 323;
  static readonly PF_ZEB = 333;
  static readonly PF_MOV = 324;
  static readonly PF_RUN = 3401;
  static readonly PF_FEL = 320;
  static readonly PF_DAV = 10212;
  static readonly PF_DAV_APP = 10213;
  static readonly PF_DAV_APP_IOS = 10214;
  static readonly PF_DAV_APPGM = 10215;
  static readonly PF_PIM = 306;
  static readonly PF_ORN = 311;
  static readonly PF_GORA = 406;
  static readonly PF_NEB = 10445;
  static readonly PF_WIL = 870;
  static readonly PF_OKA = 3600;
  static readonly PF_OKA1 = 3601;
  static readonly PF_OKA2 = 3602;
  static readonly PF_OKA3 = 3603;
  static readonly PF_OKA4 = 3604;
  static readonly PF_OKA5 = 3605;
  static readonly PF_OKA6 = 3606;
  static readonly PF_OKA7 = 3607;
  static readonly PF_OKA8 = 3608;
  static readonly PF_OKA9 = 3609;
  static readonly PF_BEX = 8888;
  static readonly PF_SOLT = 8889;
  static readonly PF_SOLT1 = 8892;
  static readonly PF_HUME = 10996;
  static readonly PF_VAN = 1101;
  static readonly PF_RIX = 1201;
  static readonly PF_TOM = 20001;
  static readonly PF_ELO = 20020;
  static readonly PF_NAK = 20010;
  static readonly PF_CWE = 20080;

  /** Values of the login and the channel. The page and the app around it use them, too. */
  static get loginVars(): Record<string, any> {
    return globalThis.page?.loginVars ?? {};
  }
  static get gameSettingData(): GameSettings {
    return single(GameSettings);
  }

  /**
   * Whether the client runs in one of these channels. Both the login and the page can name the channel, as a number or
   * a text.
   */
  static VERSION(...channels: number[]): boolean {
    return channels.some((channel) => Number(Main.loginVars.pf) === channel || Number(globalThis.pf) === channel);
  }

  static get isIOS(): boolean {
    return globalThis.sysdata?.system?.toLowerCase().includes('ios') ?? false;
  }
  static get isZEBType(): boolean {
    return Main.VERSION(Main.PF_ZEB, Main.PF_OKA3);
  }
  static get is_sh(): boolean {
    return Main.isZEBType && Main.isIOS;
  }
  /** Whether players may see offers to pay with money. */
  static get showGold(): boolean {
    return !(Main.isIOS && (Main.isZEBType || Main.VERSION(Main.PF_KAV_MIN)));
  }
  /** Factor for the amounts that players pay. */
  static get rmbRate(): number {
    return Main.VERSION(Main.PF_TIK, Main.PF_ZEB) ? 10 : 1;
  }
  static get isOtherCurrency(): boolean {
    return Main.is_ELO;
  }
  /** Channels of another publisher than those of `is_solt`, in spite of the name. */
  static get isSolt(): boolean {
    return Main.VERSION(Main.PF_OKA7, Main.PF_OKA8, Main.PF_OKA9);
  }
  static get is_solt(): boolean {
    return Main.VERSION(Main.PF_SOLT, Main.PF_SOLT1);
  }
  static get is_nak(): boolean {
    return Main.VERSION(Main.PF_NAK);
  }
  static get is_ELO(): boolean {
    return Main.VERSION(Main.PF_ELO);
  }
  static get is_VAN(): boolean {
    return Main.VERSION(Main.PF_VAN);
  }
  static get isCWE(): boolean {
    return Main.VERSION(Main.PF_CWE);
  }
  static get isDAVApp(): boolean {
    return Main.VERSION(Main.PF_DAV_APP, Main.PF_DAV_APP_IOS);
  }
  static get isDAV(): boolean {
    return Main.isDAVApp || Main.VERSION(Main.PF_DAV_APPGM);
  }
  static get isLoginCheckType(): boolean {
    return Main.VERSION(Main.PF_OKA1, Main.PF_OKA4, Main.PF_OKA6);
  }

  /** Calls a function of the page by its name, if the page has it. */
  static startFun(name: string, ...args: unknown[]): void {
    globalThis.page?.functions[name]?.(...args);
  }
  /** Sends an order to the page, for channels that want to know of it. */
  static pay(...order: [payload?: unknown]): void {
    Main.startFun(Main.is_VAN ? 'startpay' : 'pay', ...order);
  }
  /** Sends a text to the app around the page. */
  static sendToApp(text: string): void {
    Main.startFun('getNativeFun', text);
  }
}
