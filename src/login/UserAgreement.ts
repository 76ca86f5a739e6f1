import { getConfig } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { getLanguage } from '../core/text/LanguageManager';
import { StagePanel } from '../core/ui/StagePanel';
import { closeButton, cover, PADDING, paperInner, popupFrame } from '../core/ui/style';
import type { Component } from '../engine/component';
import { label, scroller } from '../engine/kit';
import type { Label } from '../engine/label';
import { resources } from '../engine/resources';
import type { Scroller } from '../engine/scroller';
import { single } from '../engine/single';
import { bundle, skin, skinned } from '../engine/skin';

const WIDTH = 592;
/** A short text takes less. */
const HIGHEST = 820;
const AROUND_TEXT = 130;
const TEXT = WIDTH - 2 * PADDING - 40;

/** A long text on paper. */
const viewer = () =>
  bundle(
    cover(),
    popupFrame(
      'panel',
      { width: WIDTH, height: HIGHEST, title: 'title' },
      paperInner(
        { top: 56, bottom: 24 },
        scroller(
          'bar',
          { x: 20, top: 18, bottom: 18, width: TEXT, horizontal: false },
          label('txt', { look: 'onPaper', size: 21, width: TEXT, lineSpacing: 8 }),
        ),
      ),
      closeButton('btn', { x: WIDTH - 44, y: -14 }),
    ),
  );

type Parts = Record<'title' | 'txt', Label> & { panel: Component; bar: Scroller };

export const UserAgreementSkin = skin('UserAgreementSkin', { width: 640, height: 1136 }, viewer());
export const UserAgreement1Skin = skin('UserAgreement1Skin', { width: 640, height: 1136 }, viewer());

function fill({ panel, title, txt, bar }: Parts, heading: string, text: string): void {
  title.text = heading;
  txt.text = text;
  panel.height = Math.min(txt.textHeight + AROUND_TEXT, HIGHEST);
  bar.scrollV = 0;
}

/** The user agreement (1), or the privacy policy (2). */
export class UserAgreement extends skinned(StagePanel, UserAgreementSkin) {
  static get instance(): UserAgreement {
    return single(UserAgreement);
  }

  protected override closeParts = ['btn'];

  override show(text: string, type = 1): void {
    super.show();
    fill(this, getLanguage(type === 1 ? 1005506 : 1005507), text);
  }
}

/** Whom the game is for. */
export class UserAgreement1 extends skinned(StagePanel, UserAgreement1Skin) {
  static get instance(): UserAgreement1 {
    return single(UserAgreement1);
  }

  protected override closeParts = ['btn'];

  override async show(): Promise<void> {
    const { txt } = await resources.load('UserAgreement2_json');
    super.show();
    fill(this, '适龄提示', txt);
  }
}

/** Opens what a link "1" (agreement) or "2" (privacy) stands for. Some channels have texts of their own on the web. */
export async function openAgreement(link: string): Promise<void> {
  const page = getConfig(link === '1' ? 'agreementPage' : 'privacyPage');
  if (Main.VERSION(Main.PF_FEL)) globalThis.open?.(page, '_blank');
  else if (Main.isCWE) Main.startFun('toWanjYsiXX', page);
  else {
    const { txt } = await resources.load(link === '1' ? 'UserAgreement_json' : 'UserAgreement1_json');
    UserAgreement.instance.show(txt, Number(link));
  }
}
