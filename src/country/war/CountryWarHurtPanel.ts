/*
 * Ranks the fighters of a match by damage, each with a bar that is measured against the highest
 * damage. The dialog sends no request: show sorts what CountryWarData already holds and hands it
 * to the list, whose rows read the shared maximum from there.
 */
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, heading, rowList, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { image, label, progressBar } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { type CountryRankVo, CountryWarData, type Id, isSame } from './CountryWarData';
import { matchHead, showMatchHead } from './matchHead';

const Colors = { own: 0x2f74b8, other: 0xc8301a };

const CountryWarHurtRenderSkin = skin(
  'CountryWarHurtRenderSkin',
  { width: 552, height: 84, touchChildren: false },
  card({}),
  image({ source: 'ui_json.ui_53', x: 10, centerY: -1, width: 62, height: 62 }),
  image('face', { x: 10, centerY: -1, width: 62, height: 62 }),
  label('level', { look: 'count', x: 14, y: 50, width: 54, align: 'right', fit: true }),
  label('nameLb', { look: 'onPaper', x: 86, y: 11, width: 180, fit: true }),
  progressBar('share', { x: 86, y: 46, width: 250, height: 22, fill: 'red' }),
  label('damage', { look: 'onPaper', size: 20, x: 350, y: 14, width: 190, fit: true }),
  label('kill', { look: 'noteOnPaper', x: 350, y: 44, width: 130 }),
  image('mvp', { source: '248_json.mvp', x: 270, y: 6, width: 62, height: 34 }),
);

/** A fighter of the match, with the damage of all duels. */
export class CountryWarHurtRender extends skinned(ListRenderer<CountryRankVo>, CountryWarHurtRenderSkin) {
  /**
   * Picture, damage and kills may be missing from the data and then count as 0.
   */
  protected refresh(): void {
    const { pid, name, level, picture = 0, dmg = 0, kill = 0 } = this.data;
    const { maxHurt } = CountryWarData.instance;
    setHero1(this.face, picture);
    this.level.text = level;
    this.nameLb.text = name;
    this.nameLb.color = isSame(pid, RoleData.instance.pid) ? Colors.own : Colors.other;
    this.damage.text = getLanguage(1006569 /* 伤害 {0} */, dmg);
    this.kill.text = getLanguage(1006568 /* 击杀 {0} */, kill);
    // With maxHurt at 5000, a damage of 1250 fills a quarter of the bar. If nobody has dealt
    // damage, the maximum becomes 1 instead of 0 and the bar stays empty.
    assign(this.share, { maximum: Math.max(1, maxHurt), value: Math.min(dmg, maxHurt) });
    // Fighters who tie for the highest damage all get the badge.
    this.mvp.visible = dmg >= maxHurt;
  }
}

const CountryWarHurtPanelSkin = skin(
  'CountryWarHurtPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 800, title: 'title', textId: 1006531 /* 伤害 */, close: 'closeBtn' },
    matchHead(),
    heading('title1', { y: 218, textId: 1006528 /* 伤害榜 */ }),
    rowList('bar', 'list', {
      y: 256,
      height: 520,
      itemRenderer: () => CountryWarHurtRender,
      layout: column({ vgap: 4 }),
    }),
  ),
);

/** Who has dealt the most damage in a match that is decided. */
export class CountryWarHurtPanel extends skinned(Dialog, CountryWarHurtPanelSkin) {
  static get instance(): CountryWarHurtPanel {
    return single(CountryWarHurtPanel);
  }

  /**
   * The id chooses just the head of the match. The ranking is that of the match which
   * CountryWarData holds, so the caller has to have loaded the same one.
   */
  override show(teamId: Id): void {
    super.show();
    const war = CountryWarData.instance;
    // Sorts before the list gets its data, so the rows are built in their final order.
    war.sortHurt();
    this.list.dataProvider = war.hurtList;
    showMatchHead(this, war.getTeam(teamId), true);
    // The dialog is a shared instance, so it could still be scrolled down from the last time.
    this.bar.scrollV = 0;
  }
}
