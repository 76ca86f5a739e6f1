import { Common } from '../core/Common';
import { SocketService } from '../core/net/SocketService';
import { SignIn } from '../core/startup/SignIn';
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { paper, ribbonTitle, SCREEN, screenBackdrop } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { UIManager } from '../core/ui/UIManager';
import { TAP } from '../engine/component';
import { button, image, label } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { Stage } from '../engine/stage';

const AntiAddictionPanelSkin = skin(
  'AntiAddictionPanelSkin',
  SCREEN,
  screenBackdrop('1bg_jpg'),
  image({ source: 'kit_json.shade', left: 0, right: 0, top: 0, bottom: 0, alpha: 0.55 }),
  paper(
    { width: 540, height: 350, centerY: 0 },
    ribbonTitle({ text: '歇一歇吧' }),
    label('words', {
      look: 'onPaper',
      x: 44,
      y: 66,
      width: 452,
      height: 180,
      lineSpacing: 8,
      verticalAlign: 'middle',
      align: 'center',
      text: '今天的游戏时间已经用完，或者还没到未成年人可以游戏的时段。\n云川的英雄们会等你回来。',
    }),
    button('btn', { centerX: 0, y: 262, width: 190, text: '重新登录' }),
  ),
);

/** Tells the player that playing time is over, and closes the connection to the game for good. */
export class AntiAddictionPanel extends skinned(UIPanel, AntiAddictionPanelSkin) {
  static get instance(): AntiAddictionPanel {
    return single(AntiAddictionPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => {
      this.hide();
      SignIn.instance.refresh();
    });
  }

  override show(text = ''): void {
    UIManager.instance.defList();
    // The panel covers the game, but not the form that may lift the limit.
    const stage = Stage.instance;
    stage.addChildAt(this, stage.getChildIndex(Common.instance.popLayer));
    super.show();
    this.y = globalThis.isOrnPfWidth ? -60 : 0;
    if (text) this.words.text = text;
    LoadingComponent.instance.hide();
    SocketService.instance.close();
  }
}
