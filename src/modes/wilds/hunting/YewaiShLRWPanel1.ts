import { getLanguage } from '../../../core/text/LanguageManager';
import { Dialog } from '../../../core/ui/Dialog';
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { popup } from '../../../core/ui/popup';
import { card, rowList, SCREEN } from '../../../core/ui/style';
import { UIUtil } from '../../../core/util/UIUtil';
import { group, image, label, richLabel } from '../../../engine/kit';
import { single } from '../../../engine/single';
import { skin, skinned } from '../../../engine/skin';
import { UnitDefinition } from '../../../player/hero/tables';
import { paperColor } from '../../../widgets/goods/itemCells';
import { showFigure } from '../../../widgets/heroes/figure';
import { tabStrip } from '../../../widgets/TabRender';
import { YewaiShLDefinition } from '../tables';
import { YewaiData } from '../YewaiData';
import { signs } from './BeastSpot';

const tabs = [1002856 /* 猎场 */, 1002857 /* 野兽 */].map((txt, idx) => ({ idx, txt }));
/** Id of the text that begins the first page. The next id is for the second page. */
const INTRO = 1002858 /* 每片猎场各有一群… */;
/** Ids of the texts about each hunting ground, and of the names and descriptions of the three kinds of beasts. */
const [GROUNDS, KINDS, SPECIAL] = [1002863 /* 山风清凉，最… */, 1002860 /* 寻常野兽 */, 1002864 /* 到处都能遇见… */];
const kinds = [1, 2, 3];
/** The grades whose colours these kinds have. */
const grades = [3, 5, 6];

interface Line {
  name: string;
  note: string;
  /** The picture of a ground, or the kind of a beast and its model. */
  picture?: string;
  kind?: number;
  model?: number;
}

const YewaiShLRwRender1Skin = skin(
  'YewaiShLRwRender1Skin',
  { width: 552, height: 112 },
  card({}),
  image('pic', { x: 14, y: 20, width: 92, height: 72 }),
  group('stand', { width: 110, height: 104, touchEnabled: false, touchChildren: false }),
  richLabel('lv', { look: 'headingOnPaper', size: 24, x: 126, y: 12, width: 410, fit: true }),
  richLabel('textLb', { look: 'noteOnPaper', x: 126, y: 46, width: 410, lineSpacing: 4 }),
);

/** A hunting ground or a kind of beast, with its description. */
class YewaiShLRwRender1 extends skinned(ListRenderer<Line>, YewaiShLRwRender1Skin) {
  protected refresh(): void {
    const { name, note, picture, kind = 0, model } = this.data;
    const color = paperColor(grades[kind - 1]);
    this.lv.runs = [{ text: name, ...(color && { color }) }];
    UIUtil.showMc(this, signs[kind] ?? '', { x: 488, y: 25, name: 'sign' });
    this.textLb.text = note;
    this.pic.source = picture;
    const beast = model ? UnitDefinition.instance.getMonsterModel(model) : undefined;
    if (beast) showFigure(this.stand, beast, { x: 70, y: 94, room: 64 });
    else UIUtil.showMc(this.stand, '', { name: 'figure' });
  }
}

const YewaiShLRWPanel1Skin = skin(
  'YewaiShLRWPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { height: 660, textId: 1002867 /* 猎人手册 */, close: 'btn0' },
    tabStrip('tabList', { x: 16, y: 48, width: 552 }),
    label('intro', { look: 'noteOnPaper', x: 16, y: 112, width: 552, align: 'center', fit: true }),
    rowList('bar', 'list', { y: 144, height: 494, itemRenderer: () => YewaiShLRwRender1 }),
  ),
);

/** Explains the hunting grounds and the kinds of beasts. */
export class YewaiShLRWPanel1 extends skinned(Dialog, YewaiShLRWPanel1Skin) {
  static get instance(): YewaiShLRWPanel1 {
    return single(YewaiShLRWPanel1);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabList.tabs = tabs;
    this.tabList.on('choose', () => this.fill());
  }

  override show(): void {
    super.show();
    this.tabList.curIdx = 0;
    this.fill();
  }

  private fill(): void {
    this.bar.scrollV = 0;
    this.intro.text = getLanguage(INTRO + this.tabList.curIdx);
    this.list.dataProvider = this.tabList.curIdx ? kinds.map(kindOf) : grounds();
  }
}

function grounds(): Line[] {
  const notes = getLanguage(GROUNDS).split(';');
  return YewaiData.instance
    .getAll()
    .map(({ name, map_id }) => ({ name, note: notes[map_id - 1], picture: `217_json.hunt${map_id}` }));
}
function kindOf(kind: number, k: number): Line {
  const beast = YewaiShLDefinition.instance.getType2().find(({ beast_type }) => beast_type === kind);
  return { name: getLanguage(KINDS + k), note: getLanguage(SPECIAL + k), kind, model: Number(beast?.pic) };
}
