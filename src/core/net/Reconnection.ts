import { clock } from '../../engine/clock';
import { single } from '../../engine/single';
import { Stage } from '../../engine/stage';
import { Common } from '../Common';
import { CORE, SCENE_ID_MAIN } from '../constants';
import { tellFeatures } from '../feature';
import { event, MvcEventDispatcher } from '../mvc/events';
import { Main } from '../startup/Main';
import { SignIn } from '../startup/SignIn';
import { LoadingComponent } from '../ui/LoadingComponent';
import { SceneManager } from '../ui/SceneManager';
import { UIManager } from '../ui/UIManager';
import { Alert3 } from './Alert3';
import { type LinkWatcher, SocketService } from './SocketService';

const RETRY_DELAY = 1000;
/**
 * After this many failed tries, the player is asked to sign in again. The same happens after as many connections
 * without an answer.
 */
const MOST_TRIES = 10;

/** The connection is open again, and the server must be told who the player is. */
export class LoginChlianEvent extends event('core.LoginChlianEvent') {}

/** Restores the connection when it is lost, and lets the player back into the game. */
export class Reconnection implements LinkWatcher {
  static get instance(): Reconnection {
    return single(Reconnection);
  }

  /** Whether the connection is lost and not restored yet. */
  isDisconnect = false;
  /** Whether the server has ended the login. This stays true, so a connection that is lost later isn't restored. */
  isHouDuan = false;
  /** Whether the server has ended the login and will close the connection. This doesn't count as a loss. */
  private isError = false;
  private tries = 0;
  /** Connections that were opened since the dialog was last shown. */
  private links = 0;
  private timer = 0;

  constructor() {
    SocketService.instance.watcher = this;
    Stage.instance.watchActive((active) => active && this.toReconnect());
  }

  connected(): void {
    this.isDisconnect = false;
    this.isError = false;
    Common.instance.needRelogin = false;
    LoadingComponent.instance.hide();
    this.stop();
    // This loads the dialog's pictures now, as it can't load them without a connection.
    void Alert3.instance;
  }

  closed(unasked: boolean): void {
    const { isError } = this;
    console.log('socket close isAutoClose', unasked, 'isError', isError);
    this.isError = false;
    if (!unasked) return;
    this.isDisconnect = true;
    if (isError) return;
    // A player who was never in the game has no scene to return to.
    if (SocketService.instance.reconntionToken) {
      // Popups would show old data when the connection is back.
      UIManager.instance.defList();
      SceneManager.instance.showScene(SCENE_ID_MAIN);
    }
    if (Common.instance.active) this.toReconnect();
  }

  failed(wasOpen: boolean): void {
    this.stop();
    // Some devices report a lost connection only as an error.
    if (wasOpen && !this.isDisconnect) {
      this.closed(true);
      return;
    }
    if (Main.isZEBType) {
      const { needRelogin } = Common.instance;
      this.isDisconnect = true;
      console.log('ioError', needRelogin);
      if (needRelogin) return;
    }
    if (Common.instance.active) this.toReconnect();
  }

  /** Call this when the server has ended the login. */
  signedOut(): void {
    this.isError = true;
    this.isHouDuan = true;
    Common.instance.needRelogin = true;
    this.stop();
  }

  /** Call this when the server has answered the request to restore the login. */
  answered(isKnown: boolean): void {
    this.tries = 0;
    this.hide();
    if (!isKnown) this.show(0);
  }

  /** Stops trying to connect. */
  stop(): void {
    clock.cancel(this.timer);
  }

  private toReconnect(): void {
    this.stop();
    if (!this.isDisconnect) return;
    if (Main.isDAV) {
      Main.startFun('toLogOut');
      return;
    }
    console.log('网络断开，重连...');
    if (this.tries === 0) this.show(1);
    else this.timer = clock.after(RETRY_DELAY, () => this.connect());
    this.tries++;
    // The client goes on trying behind the dialog.
    if (this.tries > MOST_TRIES) this.show(0);
  }

  /** Says that the connection is being restored (1), or asks the player to sign in again (0). */
  private show(type: 0 | 1): void {
    if (this.isHouDuan) return;
    tellFeatures('linkLost');
    this.links = 0;
    Alert3.instance.show(type, (leaves) => this.signInAgain(leaves));
    if (type === 0) return;
    SocketService.instance.reconnectOnly = true;
    this.connect();
  }

  /** Hides the dialog and allows all requests again. */
  private hide(): void {
    SocketService.instance.reconnectOnly = false;
    Alert3.instance.hide();
  }

  private connect(): void {
    if (this.isHouDuan) return;
    LoadingComponent.instance.state = 2;
    SocketService.instance.reconnect();
    SocketService.instance.connectFun = () => {
      MvcEventDispatcher.dispatch(CORE, new LoginChlianEvent());
      if (++this.links <= MOST_TRIES) return;
      this.hide();
      this.show(0);
    };
    Main.startFun('clickServerChooseLog');
  }

  private signInAgain(leaves: boolean): void {
    this.hide();
    this.stop();
    SignIn.instance.refresh();
    if (leaves) Main.sendToApp('onBackPressedFail');
  }
}
