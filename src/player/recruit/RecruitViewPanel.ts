/*
 * Lists the heroes of one kind of recruitment, with a tab for each kind. Both `show` and a chosen
 * tab end in `showPool`, which replaces the list only if the kind differs from `lastIdx`. Opening
 * the panel again for the same kind therefore keeps the place to which the player had scrolled. A
 * tap on a hero opens a tip about him.
 */
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { moreBelow, PADDING, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RolePic2 } from '../../widgets/heroes/heroCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { type TabRecord, tabStrip } from '../../widgets/TabRender';
import { newHero } from '../hero/HeroVo';
import { UnitDefinition } from '../hero/tables';

const RecruitViewPanelSkin = skin(
  'RecruitViewPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 800, textId: 1002918 /* 英雄一览 */, close: 'btn', hint: 'lb' },
    tabStrip('tabs', { x: PADDING, y: 48, width: 616 - 2 * PADDING }),
    scrollList('bar', 'list', {
      x: 34,
      y: 122,
      width: 548,
      height: 624,
      layout: tile({ cnum: 4, hgap: 5, vgap: 5 }),
      itemRenderer: () => RolePic2,
    }),
    moreBelow('moreMark'),
  ),
);

/** Tabs for high draws, the tavern and normal draws. */
const tabs: TabRecord[] = [2, 1, 0].map((idx) => ({ idx, txt: 1002920 /* 普通招募… */ + idx }));
/**
 * Four rows of the list's four columns. With a 17th hero, the mark for more below appears.
 */
const HEROES_IN_VIEW = 16;

/** The heroes whom each kind of recruitment can bring. */
export class RecruitViewPanel extends skinned(Dialog, RecruitViewPanelSkin) {
  static get instance(): RecruitViewPanel {
    return single(RecruitViewPanel);
  }

  protected override lift = 0;
  /** The kind of recruitment that the panel shows. */
  lastIdx = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.tabs = tabs;
    this.tabs.on('choose', this.showPool, this);
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, RolePic2);
      // The cells hold table records, so the tip gets a hero made from the id alone, not one that
      // the player owns.
      if (cell) RoleTip.instance.show(newHero((cell.data as { heroId: number }).heroId));
    });
  }

  override show(pool: number): void {
    super.show();
    this.showPool(pool);
  }

  private showPool(pool: number): void {
    // `lastIdx` starts at -1, which matches no kind, so the first call fills the list.
    if (pool !== this.lastIdx) {
      this.lastIdx = pool;
      const { recruitHeros0, recruitHeros1, recruitHeros2 } = UnitDefinition.instance;
      // The kind is the position in this array, so it must be 0, 1 or 2. Anything else gives no
      // list, and reading its length fails.
      const heroes = [recruitHeros0, recruitHeros1, recruitHeros2][pool];
      this.list.dataProvider = heroes;
      this.bar.scrollV = 0;
      this.moreMark.visible = heroes.length > HEROES_IN_VIEW;
    }
    this.tabs.curIdx = pool;
  }
}
