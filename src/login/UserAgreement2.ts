/*
 * Asks for consent with two buttons and passes the answer on through `Main.startFun`. Agreeing is
 * remembered on the device before the login begins; refusing stores nothing and asks for a refresh
 * instead. The links open the full texts through `openAgreement` and don't answer the question.
 */
import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { Dialog } from '../core/ui/Dialog';
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { popup } from '../core/ui/popup';
import { SCREEN } from '../core/ui/style';
import { TAP } from '../engine/component';
import { button, label, richLabel } from '../engine/kit';
import { platform } from '../engine/platform';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { openAgreement } from './UserAgreement';

const line = { left: 40, right: 40, align: 'center', lineSpacing: 6 } as const;

const UserAgreement2Skin = skin(
  'UserAgreement2Skin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 390, title: 'tetle', stays: true },
    label('greeting', { look: 'onPaper', y: 66, ...line }),
    richLabel('links', { look: 'onPaper', y: 152, ...line }),
    label('hint', { look: 'noteOnPaper', y: 204, ...line }),
    button('flaseBtn', { x: 36, bottom: 34, width: 216, kind: 'second' }),
    button('trueBtn', { x: 268, bottom: 34, width: 216 }),
  ),
);

/** One channel asks for the player's consent before it begins the login. */
export class UserAgreement2 extends skinned(Dialog, UserAgreement2Skin) {
  static get instance(): UserAgreement2 {
    return single(UserAgreement2);
  }

  override readonly isQuestion = true;
  protected override lift = 50;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tetle.text = getConfig('lan15');
    this.greeting.text = getConfig('lan16');
    this.hint.text = getConfig('lan17');
    this.trueBtn.text = getConfig('lan14');
    this.flaseBtn.text = getConfig('lan13');
    const link = { underline: true, color: '#00ff2a', stroke: 2, strokeColor: '#14471a' };
    // The ids have to match `openAgreement`, which takes "1" for the agreement and anything else
    // for the privacy policy.
    this.links.runs = [
      { text: getConfig('lan19'), link: '1', ...link },
      { text: getConfig('lan18') },
      { text: getConfig('lan20'), link: '2', ...link },
    ];
    this.links.on('link', openAgreement);
    this.trueBtn.on(TAP, () => {
      // `LoginData.getUseXX1` reads this key as a number and takes any value but 0 as consent, so
      // "66" counts as agreed. It is written before `answer`, so the consent is already stored
      // when the login starts.
      platform.storage.set('SoltYxUse', '66');
      this.answer('toStartLogin');
    });
    this.flaseBtn.on(TAP, () => this.answer('torefresh'));
  }

  override show(): void {
    super.show();
    // The game loads on behind the question.
    LoadingComponent.instance.cover = this;
  }

  /** Only the buttons answer the question, not a tap beside it. */
  protected override dismiss(): void {}

  /**
   * Closes the dialog before the named function runs, so the question is gone by the time the
   * login or the refresh begins.
   */
  private answer(fun: string): void {
    this.hide();
    Main.startFun(fun);
  }
}
