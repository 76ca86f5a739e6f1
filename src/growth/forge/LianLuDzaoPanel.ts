/*
 * Shows the anvil as a strip of tabs with one page below it at a time. Choosing a tab hides the
 * current page, then makes or reuses the page of that index and shows it. The index in pages is
 * shared by the tabs, the pages already made and the red dots, so it has to mean the same in all
 * three.
 */
import { Functions } from '../../config/functions';
import { UI_ID_COPY } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { SCREEN, wayLabel } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { tabStrip } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { ExchangePage } from './ExchangePage';
import { ForgingPage } from './ForgingPage';
import { InheritPage } from './InheritPage';
import type { ForgePage } from './LianLuCells';
import { LianLuData } from './LianLuData';
import { UpgradePage } from './UpgradePage';

/**
 * The order matters: showNotes gives its first dot to forging and its second to exchange by their
 * index here.
 */
const pages: { txt: number; fun?: number; page: new () => ForgePage<any> }[] = [
  { txt: 1003274 /* 打造 */, page: ForgingPage },
  { txt: 1003275 /* 交换 */, page: ExchangePage },
  { txt: 1003276 /* 继承 */, page: InheritPage },
  { txt: 1008103 /* 升阶 */, fun: Functions.equipmentUpgrade, page: UpgradePage },
];

const LianLuDzaoPanelSkin = skin(
  'LianLuDzaoPanelSkin',
  { ...SCREEN, touchThrough: true },
  tabStrip('strip', { x: 12, y: 108 }),
  wayLabel('sourceLb', { x: 428, y: 446, width: 120, textId: 1001737 /* 去秘境寻图 */ }),
  button('ruleBtn', { x: 552, y: 436, width: 80, height: 56, kind: 'second', textId: 1002202 /* 规则 */ }),
);

/** The anvil: forging, exchange of blueprints, inheritance and upgrading. */
export class LianLuDzaoPanel extends skinned(UIPanel, LianLuDzaoPanelSkin) {
  /**
   * Pages by their index in pages. Each is made when first opened and kept for later, so a page's
   * own state outlives a change of tab.
   */
  private made: (ForgePage | undefined)[] = [];
  private page?: ForgePage;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.strip.on('choose', (idx: number) => this.open(idx));
    this.watch(HongDianData.instance, ['update'], this.showNotes);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005068 /* 一 一张{0}与… */, 6));
    this.sourceLb.on(TAP, () => mayEnter(Functions.realm) && visit(`1,${UI_ID_COPY},0`));
  }

  override show(): void {
    super.show();
    // A tab whose function is closed is left out, but the others keep their index in pages. If the
    // third were missing, the fourth would still open page 3.
    this.strip.tabs = pages.flatMap(({ txt, fun }, idx) => (isOpen(fun) ? [{ idx, txt }] : []));
    this.strip.curIdx = 0;
    this.open(0);
  }
  override hide(): void {
    // The open page is hidden too, as it has a hide of its own.
    this.page?.hide();
    super.hide();
  }

  private open(idx: number): void {
    this.page?.hide();
    this.page = this.made[idx] ??= new pages[idx].page();
    // Index 0 puts the page behind the strip and the buttons, which stay visible and can be
    // tapped.
    this.addChildAt(this.page, 0);
    this.page.show();
    this.showNotes();
  }

  private showNotes(): void {
    const notes = [LianLuData.instance.setNote4(), LianLuData.instance.setNote5()];
    // There are only two notes. For the tabs 2 and 3 the lookup gives undefined, which becomes
    // false, so they get no dot.
    for (const cell of this.strip.cells) cell.show(!!notes[cell.data.idx]);
  }
}
