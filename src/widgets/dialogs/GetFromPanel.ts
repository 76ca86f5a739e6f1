import { BattleDefinition } from '../../config/tables/battle';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { isOpen } from '../../core/feature';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { closeButton, closeHint, cover, paper, paperInner, ribbonTitle } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenChongData } from '../../growth/shenchong/ShenChongData';
import { RoleData } from '../../player/RoleData';
import { strip } from '../blocks';
import { type FunPlace, FunRender } from '../FunRender';
import { GuideManager } from '../GuideManager';
import { Dialog } from './Dialog';

export const GetFromPanelSkin = skin(
  'GetFromPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  group(
    'group',
    { width: 640, height: 560, centerY: 0 },
    paper(
      'img2',
      { y: 3, width: 560 },
      ribbonTitle('title', { y: 16, width: 380 }),
      closeButton('btn', { right: -8, top: -14 }),
    ),
    label('note0', { look: 'noteOnPaper', x: 60, y: 104, width: 520, align: 'center' }),
    paperInner('img3', { x: 60, width: 520, height: 236 }),
    richLabel('note', { look: 'onPaper', x: 76, width: 488, align: 'center', fit: true }),
    strip('bar', 'list', { x: 80, width: 480, height: 120, gap: 19, itemRenderer: () => FunRender }),
    button('btn0', { centerX: 0, width: 150 }),
    closeHint('lb1', { bottom: undefined }),
  ),
);

/** Functions that only sell. */
const sellers = [7, 77, 46];

/** A source string lists functions, each with "," and a tab where it needs one: "7;36;19,1". */
const placesOf = (guide: string): FunPlace[] =>
  guide
    .split(';')
    .filter(Boolean)
    .flatMap((entry) => {
      const [id, idx = 0] = entry.split(',').map(Number);
      if (!FunDefinition.instance.find(id) || (!Main.showGold && sellers.includes(id))) return [];
      const fun = FunDefinition.instance.getVo(id);
      const link = fun.guide && [...fun.guide.split(',').slice(0, 2), idx].join();
      return link && !GuideManager.leads(link) ? [] : [Object.assign(fun, { idx, guide: link })];
    });

/** Tells where an item can be obtained, and leads there. */
export class GetFromPanel extends skinned(Dialog, GetFromPanelSkin) {
  static get instance(): GetFromPanel {
    return single(GetFromPanel);
  }

  protected override closeParts = ['btn', 'btn0'];
  protected override texts = { btn0: 1000002, lb1: 1000160 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, this.go, this);
  }

  /** Type 2 is for players whose level is too low, and tells the one that their stage asks for. */
  override show(guide: string, name: string, type = 1): void {
    const places = placesOf(guide);
    if (!places.length) {
      this.hide();
      return;
    }
    super.show();
    const isLevel = type === 2;
    this.title.text = getLanguage(isLevel ? 1001041 : 1000163);
    const stage = isLevel && BattleDefinition.instance.getVo(RoleData.instance.dungeonId);
    this.note0.text = stage ? `${getLanguage(1001042)} ${stage.player_level}` : '';
    this.note.markup = `<font color='#003d64'>【${name}】</font>${getLanguage(1000164)}`;
    this.list.dataProvider = places;
    this.place(type === 1 ? 0 : 30);
  }

  private place(lower: number): void {
    this.btn0.y = 402 + lower;
    this.bar.y = 218 + lower;
    this.lb1.y = 528 + lower;
    this.note.y = 166 + lower;
    this.img3.y = 136 + lower;
    this.img2.height = 517 + lower;
  }

  private go({ target }: Touch): void {
    const place = closest(target, FunRender)?.data;
    if (!place) return;
    if (isOpen(place.id, true)) {
      GuideManager.show(place.guide);
      ShenChongData.instance.bagchange++;
    }
    this.hide();
  }
}
