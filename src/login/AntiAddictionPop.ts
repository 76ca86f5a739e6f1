import { CORE } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { popup } from '../core/ui/popup';
import { SCREEN } from '../core/ui/style';
import { UIComponent } from '../core/ui/UIComponent';
import { TAP } from '../engine/component';
import { button, image, label, textInput } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { AntiAddictionPanel } from './AntiAddictionPanel';
import { isIdentityNumber } from './identity';
import { AntiAddictionEvent } from './LoginEvents';

const field = { x: 110, width: 370, height: 54 } as const;
const caption = { look: 'onPaper', x: 36, width: 70 } as const;
const mark = { x: 490, width: 36, height: 36 } as const;

const AntiAddictionPopSkin = skin(
  'AntiAddictionPopSkin',
  SCREEN,
  popup(
    'panel',
    { height: 436, text: '实名认证', stays: true },
    label({
      look: 'noteOnPaper',
      x: 36,
      y: 56,
      width: 488,
      lineSpacing: 4,
      text: '按照国家规定，进入游戏前需要核对你的真实姓名与身份证号。它们只用于核对，不会保留。',
    }),
    label({ ...caption, y: 142, text: '姓名' }),
    textInput('fullName', {
      ...field,
      y: 128,
      prompt: '身份证上的姓名',
      maxChars: 6,
      restrict: '\u4e00-\u9fa5',
    }),
    image('nameMark', { ...mark, y: 137, source: '104_5' }),
    label({ ...caption, y: 214, text: '证件' }),
    textInput('idNumber', { ...field, y: 200, prompt: '18 位身份证号', maxChars: 18, restrict: '0-9X' }),
    image('idMark', { ...mark, y: 209 }),
    label('wrongId', { x: 124, y: 264, text: '请填写正确的身份证号' }),
    button('laterBtn', { x: 80, y: 334, width: 180, kind: 'second', text: '稍后再说' }),
    button('sendBtn', { x: 300, y: 334, width: 180, text: '提交' }),
  ),
);

/**
 * Asks for the player's real name and identity number. If the number can be a real one, name and number go to the login
 * service.
 */
export class AntiAddictionPop extends skinned(UIComponent, AntiAddictionPopSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.fullName.on('change', (name: string) => {
      this.nameMark.visible = name !== '';
      this.allow();
    });
    this.idNumber.on('change', (id: string) => {
      const isGood = isIdentityNumber(id);
      this.wrongId.visible = !isGood;
      this.wrongId.look = 'warningOnPaper';
      this.idMark.visible = true;
      this.idMark.source = isGood ? '104_5' : '104_3';
      this.allow();
    });
    this.sendBtn.on(TAP, () => {
      this.hide();
      MvcEventDispatcher.dispatch(CORE, new AntiAddictionEvent({ id: this.idNumber.text, name: this.fullName.text }));
    });
    this.laterBtn.on(TAP, () => {
      this.hide();
      const { auth_status, remain_time } = RoleData.instance;
      if (auth_status === 3 && remain_time === 0) AntiAddictionPanel.instance.show();
    });
  }

  override create(): void {
    super.create();
    this.wrongId.visible = true;
    // Before the player types, this line is a hint and not yet a warning.
    this.wrongId.look = 'noteOnPaper';
    this.sendBtn.enabled = false;
    this.nameMark.visible = this.idMark.visible = false;
  }

  private allow(): void {
    this.sendBtn.enabled = !this.wrongId.visible && this.nameMark.visible;
  }
}
