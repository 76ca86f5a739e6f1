/*
 * Announces a better arena rank in a band, with one rank on each side of an arrow and the gold
 * earned below. The texts come from the BestRank given to show, so the dialog keeps no state of
 * its own and can be shown again with other values.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { band } from '../../core/ui/popup';
import { amount, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import type { BestRank } from './ArenaEvents';

/**
 * Spread last into the labels, so long ranks shrink to the width and stay centred.
 */
const middle = { align: 'center', fit: true } as const;

const ArenaUpPanelSkin = skin(
  'ArenaUpPanelSkin',
  SCREEN,
  band(
    'panel',
    { height: 270, textId: 1002317 /* 名次新高 */, close: 'btn' },
    label('note', { look: 'body', y: 60, left: 40, right: 40, textId: 1002318 /* 你在竞技场的名次… */, ...middle }),
    label('last', { look: 'body', size: 30, x: 70, y: 114, width: 200, ...middle }),
    image({ source: 'kit_json.next', centerX: 0, y: 120, width: 42, height: 30 }),
    label('now', { look: 'heading', size: 40, x: 360, y: 106, width: 220, ...middle }),
    amount('gold', { icon: 'gold_png', centerX: 0, y: 188 }),
  ),
);

/** Tells the player about a new best rank in the arena. */
export class ArenaUpPanel extends skinned(Dialog, ArenaUpPanelSkin) {
  static get instance(): ArenaUpPanel {
    return single(ArenaUpPanel);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, () => this.hide());
  }

  /**
   * The left side gets curRank and the right side hrank: with 120 and 95 the dialog reads 第120名,
   * then 第95名. Gold of 50 reads "x50".
   */
  override show({ curRank, hrank, gold }: BestRank): void {
    super.show();
    this.last.text = getLanguage(1002307 /* 第{0}名 */, curRank);
    this.now.text = getLanguage(1002307 /* 第{0}名 */, hrank);
    this.gold.text = `x${gold}`;
  }
}
