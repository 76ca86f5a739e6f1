import { getLanguage } from '../../core/text/LanguageManager';
import { beams } from '../../core/ui/Beams';
import { filling, lightBand, SCREEN } from '../../core/ui/style';
import { label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { PassingNotice } from '../PassingNotice';

/** Texts for a new level of the mines, and for a new route of the boats. */
const says = { 1: 1002839 /* 矿洞第{0}层打… */, 2: 1002249 /* {0}级航线开通… */ } as const;

const YeiWaiOpenPanelSkin = skin(
  'YeiWaiOpenPanelSkin',
  { ...SCREEN, touchEnabled: false, touchChildren: false },
  beams({ centerX: 0, centerY: -60, width: 900, height: 900 }),
  lightBand(
    { height: 96, centerY: -60 },
    label('text', {
      look: 'heading',
      ...filling(40, 4),
    }),
  ),
);

/** Shows for a moment that a new level has opened. */
export class YeiWaiOpenPanel extends skinned(PassingNotice, YeiWaiOpenPanelSkin) {
  static get instance(): YeiWaiOpenPanel {
    return single(YeiWaiOpenPanel);
  }

  override show(kind: keyof typeof says, level: number): void {
    super.show();
    this.text.text = getLanguage(says[kind], level);
  }
}
