/*
 * Shows one full-screen layer in two forms: a dialog with buttons, or a spinner that takes no
 * answer. `show` picks the form and stores the callback, and the tap handler, added once, passes
 * the player's choice to it. A tap doesn't hide the layer; the callback has to do that, as in
 * `Reconnection`.
 */
import { TAP, type Touch } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { MovieClip } from '../anim/MovieClip';
import { Common } from '../Common';
import { popup } from '../ui/popup';
import { SCREEN } from '../ui/style';
import { UIPanel } from '../ui/UIComponent';

const Alert3Skin = skin(
  'Alert3Skin',
  SCREEN,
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
    button('leaveBtn', {
      x: 36,
      bottom: 34,
      width: 216,
      height: 72,
      kind: 'second',
      textId: 1000010 /* 退出游戏 */,
    }),
    button('sureBtn', { x: 268, bottom: 34, width: 216, height: 72, textId: 1000009 /* 重新登录 */ }),
  ),
);

/** Covers the game while the connection is restored (mode 1), or asks the player to sign in again (mode 0). */
export class Alert3 extends skinned(UIPanel, Alert3Skin) {
  static get instance(): Alert3 {
    return single(Alert3);
  }

  /**
   * Each `show` replaces this, so a tap reaches only the latest caller.
   */
  private answer?: (leaves: boolean) => void;
  private spinner = new MovieClip('congliang');

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.addChild(this.spinner);
    this.on(TAP, ({ target }: Touch) => {
      // The panel's visibility also serves as the mode. Without this check, a tap on the
      // background in mode 1 would count as an answer.
      if (!this.panel.visible) return;
      if (target === this.leaveBtn) this.answer?.(true);
      else if (target === this.sureBtn || target === this.cancelBtn || target === this.bg1) this.answer?.(false);
    });
  }

  /** `answer` is called with true if the player wants to leave the game. */
  override show(type: 0 | 1, answer: (leaves: boolean) => void): void {
    this.answer = answer;
    const isDialog = type === 0;
    this.bg1.alpha = isDialog ? 1 : 0.35;
    this.panel.visible = isDialog;
    this.spinner.visible = !isDialog;
    // Worked out at each `show` from the present stage height: a height of 1000 gives y = 434.
    this.spinner.position.set(320, Common.instance.stageHeight / 2 - 66);
    this.spinner.gotoAndPlay('daiji');
    Stage.instance.addChild(this);
    this.y = globalThis.isOrnPfWidth ? -100 : 0;
    super.show();
  }
}
