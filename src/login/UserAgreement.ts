import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { PADDING, paperInner, SCREEN } from '../core/ui/style';
import type { Component } from '../engine/component';
import { label, scroller } from '../engine/kit';
import type { Label } from '../engine/label';
import { resources } from '../engine/resources';
import type { Scroller } from '../engine/scroller';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';

/** Height of the popup for a long text, in pixels. A short text makes it lower. */
const MOST_HEIGHT = 850;
const AROUND_TEXT = 130;
const TEXT = 616 - 4 * PADDING;

/** A long text on paper. */
const viewer = () =>
  popup(
    'panel',
    { size: 'large', height: MOST_HEIGHT, title: 'title', close: 'btn' },
    paperInner(
      { top: 56, bottom: 24 },
      scroller(
        'bar',
        { x: PADDING, top: 18, bottom: 18, width: TEXT, horizontal: false },
        label('txt', { look: 'onPaper', width: TEXT, lineSpacing: 8 }),
      ),
    ),
  );

type Parts = Record<'title' | 'txt', Label> & { panel: Component; bar: Scroller };

const UserAgreementSkin = skin('UserAgreementSkin', SCREEN, viewer());
const UserAgreement1Skin = skin('UserAgreement1Skin', SCREEN, viewer());

function fill({ panel, title, txt, bar }: Parts, heading: string, text: string): void {
  title.text = heading;
  txt.text = text;
  panel.height = Math.min(txt.textHeight + AROUND_TEXT, MOST_HEIGHT);
  bar.scrollV = 0;
}

/** The user agreement (1), or the privacy policy (2). */
class UserAgreement extends skinned(Dialog, UserAgreementSkin) {
  static get instance(): UserAgreement {
    return single(UserAgreement);
  }

  override show(text: string, type = 1): void {
    super.show();
    fill(this, getLanguage(type === 1 ? 1005506 /* 用户协议 */ : 1005507 /* 隐私政策 */), text);
  }
}

/** Says for which age the game is meant. */
export class UserAgreement1 extends skinned(Dialog, UserAgreement1Skin) {
  static get instance(): UserAgreement1 {
    return single(UserAgreement1);
  }

  override async show(): Promise<void> {
    const text = await textOf('UserAgreement2_json');
    if (!text) return;
    super.show();
    fill(this, '适龄提示', text);
  }
}

/** The text, or undefined if it can't be loaded at the moment. */
const textOf = async (key: string): Promise<string | undefined> =>
  (await resources.load(key, 'now', { once: true }))?.txt;

/** Opens what a link "1" (agreement) or "2" (privacy) stands for. Some channels have texts of their own on the web. */
export async function openAgreement(link: string): Promise<void> {
  const page = getConfig(link === '1' ? 'agreementPage' : 'privacyPage');
  if (Main.VERSION(Main.PF_FEL)) globalThis.open?.(page, '_blank');
  else if (Main.isCWE) Main.startFun('toWanjYsiXX', page);
  else {
    const text = await textOf(link === '1' ? 'UserAgreement_json' : 'UserAgreement1_json');
    if (text) UserAgreement.instance.show(text, Number(link));
  }
}
