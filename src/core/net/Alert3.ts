import { TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { MovieClip } from '../anim/MovieClip';
import { Common } from '../Common';
import { CORE } from '../constants';
import { tellFeatures } from '../feature';
import { MvcEventDispatcher } from '../mvc/events';
import { Main } from '../startup/Main';
import { StartUp } from '../startup/StartUp';
import { LoadingComponent } from '../ui/LoadingComponent';
import { popup } from '../ui/popup';
import { veil } from '../ui/style';
import { UIPanel } from '../ui/UIComponent';
import { LoginChlianEvent } from './loginCommands';
import { Reconnection } from './Reconnection';
import { SocketService } from './SocketService';

/** So many links may come up without an answer before the player is offered a new login. */
const PATIENCE = 10;

export const Alert3Skin = skin(
  'Alert3Skin',
  { width: 640, height: 1136 },
  popup(
    'panel',
    { size: 'small', height: 300, textId: 1000161 /* 提示 */, close: 'cancelBtn', hint: 'lb' },
    label('txt', {
      look: 'onPaper',
      x: 40,
      y: 72,
      width: 440,
      height: 90,
      align: 'center',
      verticalAlign: 'middle',
      textId: 1000007 /* 与服务器的连接已… */,
    }),
    button('cancelBtn0', { x: 36, bottom: 34, width: 216, height: 72, kind: 'second', textId: 1000010 /* 退出游戏 */ }),
    button('sureBtn', { x: 268, bottom: 34, width: 216, height: 72, textId: 1000009 /* 重新登录 */ }),
  ),
  veil('note', { centerY: 4, text: '正在重新连接' }),
);

/** Over the game while the link is restored (mode 1), or asks the player to sign in again (mode 0). */
export class Alert3 extends skinned(UIPanel, Alert3Skin) {
  static get instance(): Alert3 {
    return single(Alert3);
  }

  /** Links that came up since it was last shown. */
  private count = 0;
  private eff = new MovieClip('congliang');

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, ({ target }: Touch) => {
      if (!this.panel.visible) return;
      if (target === this.cancelBtn0) this.onCancel();
      else if (target === this.sureBtn || target === this.cancelBtn || target === this.bg1) this.onSure();
    });
  }

  override show(type: 0 | 1): void {
    if (Reconnection.instance.isHouDuan) return;
    tellFeatures('linkLost');
    this.count = 0;
    const isDialog = type === 0;
    this.bg1.alpha = isDialog ? 1 : 0.35;
    this.panel.visible = isDialog;
    this.note.visible = !isDialog;
    this.eff.removeFromParent();
    if (!isDialog) this.showEff();
    Stage.instance.addChild(this);
    this.y = globalThis.isOrnPfWidth ? -100 : 0;
    super.show();
  }

  /** Closes it; whatever waits to be sent may go out again. */
  override hide(): void {
    SocketService.instance.reconnectOnly = false;
    super.hide();
  }

  connectUrl(): void {
    if (Reconnection.instance.isHouDuan) return;
    LoadingComponent.instance.state = 2;
    SocketService.instance.reconnect();
    SocketService.instance.connectFun = () => this.connected();
    Main.startFun('clickServerChooseLog');
  }

  private showEff(): void {
    SocketService.instance.reconnectOnly = true;
    this.connectUrl();
    this.addChild(this.eff).position.set(320, Common.instance.stageHeight / 2 - 66);
    this.eff.gotoAndPlay('daiji');
  }

  private connected(): void {
    MvcEventDispatcher.dispatch(CORE, new LoginChlianEvent());
    if (++this.count <= PATIENCE) return;
    this.hide();
    this.show(0);
  }

  private onSure(): void {
    this.hide();
    Reconnection.instance.stop();
    StartUp.instance.refresh();
  }

  private onCancel(): void {
    this.onSure();
    Main.tell('onBackPressedFail');
  }
}
