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

const RETRY = 1000;
/** After this many tries, or links without an answer, the player is offered a new login. */
const MOST_TRIES = 10;

/** A lost link is back: the player has to be known there again. */
export class LoginChlianEvent extends event('core.LoginChlianEvent') {}

/** Brings the player back into the game when the link to the server was lost. */
export class Reconnection implements LinkWatcher {
  static get instance(): Reconnection {
    return single(Reconnection);
  }

  /** The link was lost and is not there again yet. */
  isDisconnect = false;
  /** The server has ended the login. Nothing clears that: from then on a lost link stays lost, whatever the reason was. */
  isHouDuan = false;
  /** The server has ended the login and will close the link, which is no loss. */
  private isError = false;
  private tries = 0;
  /** Links that came up since the player was last told. */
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
    // The dialog's pictures can't be had any more when the link is lost.
    void Alert3.instance;
  }

  closed(unasked: boolean): void {
    const { isError } = this;
    console.log('socket close isAutoClose', unasked, 'isError', isError);
    this.isError = false;
    if (!unasked) return;
    this.isDisconnect = true;
    if (isError) return;
    // A player who has never been in the game has no scene to go back to.
    if (SocketService.instance.reconntionToken) {
      // What popups show would be out of date when the link is back.
      UIManager.instance.defList();
      SceneManager.instance.showScene(SCENE_ID_MAIN);
    }
    if (Common.instance.active) this.toReconnect();
  }

  failed(wasOpen: boolean): void {
    this.stop();
    // Some devices tell of a lost link by an error alone.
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

  /** The server has ended the login. */
  signedOut(): void {
    this.isError = true;
    this.isHouDuan = true;
    Common.instance.needRelogin = true;
    this.stop();
  }

  /** The server has answered the request that restores the login. */
  answered(isKnown: boolean): void {
    this.tries = 0;
    this.hide();
    if (!isKnown) this.show(0);
  }

  /** Ends the tries. */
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
    else this.timer = clock.after(RETRY, () => this.connect());
    this.tries++;
    // The tries go on behind the dialog.
    if (this.tries > MOST_TRIES) this.show(0);
  }

  /** Says that the link is being restored (1), or offers a new login (0). */
  private show(type: 0 | 1): void {
    if (this.isHouDuan) return;
    tellFeatures('linkLost');
    this.links = 0;
    Alert3.instance.show(type, (leaves) => this.signInAgain(leaves));
    if (type === 0) return;
    SocketService.instance.reconnectOnly = true;
    this.connect();
  }

  /** Requests that wait may go out again. */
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
    if (leaves) Main.tell('onBackPressedFail');
  }
}
