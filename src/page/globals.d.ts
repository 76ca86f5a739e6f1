import type { Page } from './shell';

/** Global values that the page sets for the client. A channel's own page may set any of them. */
declare global {
  var page: Page | undefined;
  /** Number of the publishing channel. */
  var pf: string | undefined;
  var device: 'android' | 'ios' | undefined;
  /** Text that is added to addresses, so that browsers don't use old files. The version script sets it. */
  var versionId: string | undefined;
  /** Address of the resource pack, for channels that keep it on another host. */
  var resourceSrc: string | undefined;
  /** Whether the game runs in a browser instead of the app. */
  var isH5: boolean | undefined;
  /** 1 if the screen is longer than the game. The page's own picture is then visible beside the game. */
  var isIphoneX: number | undefined;
  var sysdata: { system?: string; screenWidth?: number; screenHeight?: number } | undefined;
  /** Language code, such as "zh-TW". */
  var language: string | undefined;
  /** Whether the channel covers the lower edge of the screen. Dialogs then move up. */
  var isOrnPfWidth: boolean | undefined;
  /** Whether the game should use the test servers. */
  var isTOMTest: boolean | undefined;
  /** Sub-channel of one regional edition: "G" or "M". */
  var NAKpf: string | undefined;
  /** Whether the app has sent a login token. */
  var isToken: boolean | undefined;
  var hasInitSdk: boolean | undefined;
  /** Sends texts to the app around the page. Undefined in a browser. */
  var nativeShell: { postMessage(text: string): void } | undefined;
  /** The app calls this function with a text for the page. */
  var javaNativeFun: ((text: string) => void) | undefined;
}
