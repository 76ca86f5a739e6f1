import type { Page } from './shell';

/** What the page around the client sets, as global values. A channel's own page may set any of them. */
declare global {
  var page: Page | undefined;
  /** Number of the publishing channel. */
  var pf: string | undefined;
  var device: 'android' | 'ios' | undefined;
  /** Text that keeps browsers from showing old files, set by the version script. */
  var versionId: string | undefined;
  /** Where the resource pack lies, for channels that keep it on a host of their own. */
  var resourceSrc: string | undefined;
  /** The game runs in a browser page rather than in the app. */
  var isH5: boolean | undefined;
  /** 1 = the screen is longer than the game. The page's own picture shows where the game ends. */
  var isIphoneX: number | undefined;
  var sysdata: { system: string; screenWidth: number; screenHeight: number } | undefined;
  /** Locale code, as in "zh-TW". */
  var language: string | undefined;
  /** The channel covers the lower edge of the screen: overlays move up. */
  var isOrnPfWidth: boolean | undefined;
  /** Test servers are meant. */
  var isTOMTest: boolean | undefined;
  /** Sub-channel of one regional edition: "G" or "M". */
  var NAKpf: string | undefined;
  /** The shell has handed over a login token. */
  var isToken: boolean | undefined;
  var hasInitSdk: boolean | undefined;
  /** Offered by the app around the page; absent in a browser. */
  var nativeShell: { postMessage(text: string): void } | undefined;
  /** Called by the app with a text for the page. */
  var javaNativeFun: ((text: string) => void) | undefined;
}
