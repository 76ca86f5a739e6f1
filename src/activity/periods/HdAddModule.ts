/*
 * Lists every kind of bonus period from the table in the order of their ids, and lights those that
 * run now. The table gives the rows their texts and icons, while HdAddData tells whether a kind is
 * on. A row that is on offers a button to its feature; the others show the days on which they
 * come. The list is set again when the red dots update.
 */
import { FunDefinition } from '../../config/tables/FunDefinition';
import { mayEnter } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { cellWith } from '../../core/ui/ListRenderer';
import { BOTTOM_BAR, card, cards, MARGIN, PADDING, paper, prints, rowList, SCREEN } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BELOW_BANNER, bannerAbove } from '../../widgets/events/EventPanel';
import { Module } from '../../widgets/Module';
import { visit } from '../../widgets/visit';
import { HdAddData } from './HdAddData';
import { HdAddDefinition, type HdAddVo } from './tables';

const HdAddRenderSkin = skin(
  'HdAddRenderSkin',
  { width: 584, height: 88 },
  card('ground'),
  image('icon', { x: 14, y: 8, width: 70, height: 70 }),
  label('name', { look: 'onPaper', x: 98, y: 14, width: 250, fit: true }),
  label('intro', { look: 'noteOnPaper', x: 98, y: 48, width: 330, fit: true }),
  label('count', { look: 'noteOnPaper', x: 440, y: 32, width: 130, align: 'right', fit: true }),
  button('btn', { x: 426, y: 14, width: 144, height: 60, kind: 'claim', textId: 1006801 /* 前往 */ }),
);

/** A bonus period. If it runs today it is lit, and leads to its feature. */
class HdAddRender extends cellWith(HdAddRenderSkin)<HdAddVo> {
  protected override childrenCreated(): void {
    this.btn.on(TAP, () => {
      // `guide` is text in this table, so it becomes a number here. It is the key of a function,
      // whose own `guide` is the place to visit.
      const fun = Number(this.data.guide);
      if (mayEnter(fun)) visit(FunDefinition.instance.getVo(fun).guide);
    });
  }

  protected refresh(): void {
    const { type, icon, name, intro, day_intro } = this.data;
    // The state is taken from the clock at this moment, since the list in HdAddData also keeps
    // periods that are over.
    const isOn = HdAddData.instance.getState(type);
    this.ground.source = isOn ? cards.chosen : cards.open;
    this.icon.source = `tipBtn_json.${icon}`;
    this.name.text = name;
    this.intro.text = intro.replaceAll('[br]', '\n');
    // The text spans x 440 to 570 and the button 426 to 570, so they share one place and just one
    // of them may show.
    this.count.text = isOn ? '' : day_intro;
    this.btn.visible = isOn;
    UIUtil.showMc(this, isOn ? 'hdAddStart' : '', { name: 'start', x: 498, y: 43 });
  }
}

const HdAddModuleSkin = skin(
  'HdAddModuleSkin',
  SCREEN,
  bannerAbove(BELOW_BANNER, 'banner_bonus_png'),
  paper(
    { top: BELOW_BANNER, bottom: BOTTOM_BAR + MARGIN },
    rowList('bar', 'list', { foot: prints.port, top: PADDING, bottom: PADDING, itemRenderer: () => HdAddRender }),
  ),
);

/** The week's bonus periods: each day another feature gives more. */
export class HdAddModule extends skinned(Module, HdAddModuleSkin) {
  override title = 'wz_json.55' /* 增益 */;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(HongDianData.instance, ['update'], this.refresh);
  }
  private refresh(): void {
    // `getList` sorts the table's own array and returns that same array, so changing it here would
    // change the table.
    this.list.dataProvider = HdAddDefinition.instance.getList();
  }
}
