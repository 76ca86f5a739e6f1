/*
 * Takes the player's name and identity number, hands them in and later lets the reward be claimed.
 * While `realNameState` is still to do, the button checks both fields and sends a `RealNameEvent`;
 * afterwards the same button sends a `ShareDrawEvent`. The verdict on the name doesn't come back
 * here: the command's reply tells `ShareData`, and the tab reads the new state at its next `show`.
 */
import { getRewards } from '../../config/formats/rewards';
import { UI_ID_SHARE } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Main } from '../../core/startup/Main';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, label, textInput } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import type { TextInput } from '../../engine/textInput';
import { strip } from '../../widgets/blocks';
import { BossRWRender } from '../../widgets/goods/itemCells';
import { BY_PAGE, Favours, Steps } from './rules';
import { ShareData } from './ShareData';
import { RealNameEvent, ShareDrawEvent } from './ShareEvents';
import { ShareTab, sheet } from './ShareTab';
import { ShareRewardDefinition } from './tables';

const caption = { look: 'onPaper', x: 60 } as const;
const field = { x: 140, width: 400, height: 54 } as const;

const RealNamePanelSkin = skin(
  'RealNamePanelSkin',
  { ...SCREEN, touchThrough: true },
  sheet(
    { said: 'lb' },
    strip('bar', 'list', { x: 40, y: 28, width: 536, height: 100, itemRenderer: () => BossRWRender }),
    label({ ...caption, y: 164, textId: 1011864 /* 姓名 */ }),
    textInput('nameLb', { ...field, y: 150, textId: 1011866 /* 真实姓名 */ }),
    label({ ...caption, y: 230, textId: 1011865 /* 证件 */ }),
    textInput('idLb', { ...field, y: 216, textId: 1011867 /* 身份证号 */ }),
    button('btn', { centerX: 0, y: 316, width: 240, height: 76 }),
  ),
);

/** Captions of the button: there is something to do, a reward to claim, or nothing more. */
const words = [1005416 /* 提交认证 */, 1006001 /* 领取 */, 1005321 /* 已领取 */];

/** Players confirm their real name here, for a reward. */
export class RealNamePanel extends skinned(ShareTab, RealNamePanelSkin) {
  protected hero = 'hero1057';
  /** Fields that the player has begun to fill. */
  private begun = new Set<TextInput>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb.text = getLanguage(1005415 /* 填写真实姓名与身… */);
    this.list.dataProvider = getRewards(ShareRewardDefinition.instance.getVo(5)?.reward ?? '');
    // Moves the button from y 316 to 296 on screens with this flag. It is relative, so it must run
    // once per panel, as it does here.
    if (globalThis.isOrnPfWidth) this.btn.y -= 20;
    for (const field of [this.nameLb, this.idLb]) {
      // Each tap empties the field, also when the player has already typed something. `begun`
      // remembers the tap, because the text alone doesn't tell `handIn` whether the player wrote
      // it.
      field.on(TAP, () => {
        field.text = '';
        this.begun.add(field);
      });
    }
    this.btn.on(TAP, this.act, this);
  }

  override show(): void {
    super.show();
    const { realNameState: state } = ShareData.instance;
    // The state picks the caption by index, so `words` must keep the order of `Steps`.
    this.btn.text = getLanguage(words[state]);
    this.btn.enabled = state !== Steps.over;
  }

  /**
   * A state of `Steps.over` doesn't get this far, since `show` disables the button for it. What
   * remains after the first case is a reward to claim, which is answered with a message instead
   * while the setting is still `BY_PAGE`.
   */
  private act(): void {
    if (ShareData.instance.realNameState === Steps.toDo) {
      this.handIn();
      Main.startFun('realVerify');
    } else if (Main.gameSettingData.is_realverify === BY_PAGE) ErrorCode.addLanguage(getLanguage(1005414));
    else MvcEventDispatcher.dispatch(UI_ID_SHARE, new ShareDrawEvent({ idx: Favours.realName }));
  }

  /**
   * The checks run from top to bottom and stop at the first failure, so the player sees one
   * message at a time. A name needs 2 characters and a number 15: 14 are refused here, 15 go to
   * the server. A field that was never tapped fails whatever its length.
   */
  private handIn(): void {
    const { nameLb, idLb, begun } = this;
    if (nameLb.text.length < 2 || !begun.has(nameLb)) ErrorCode.addCode(Codes.noRealName);
    else if (idLb.text.length < 15 || !begun.has(idLb)) ErrorCode.addCode(Codes.noIdentity);
    else MvcEventDispatcher.dispatch(UI_ID_SHARE, new RealNameEvent({ realName: nameLb.text, idCard: idLb.text }));
  }
}
