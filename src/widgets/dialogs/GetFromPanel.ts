/*
 * Turns a guide string into a list of places and takes the player to the one that is tapped.
 * showSources is the way in for items; a call of show with LOW_LEVEL changes the title and adds a
 * level line. show lets placesOf filter the string first and opens only if a place is left. A tap
 * then reaches go, which reads the place back from the tapped row, starts its guide and closes the
 * panel.
 */
import { Functions } from '../../config/functions';
import { FunDefinition } from '../../config/tables/FunDefinition';
import { mayEnter } from '../../core/feature';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { RoleData } from '../../player/RoleData';
import { strip } from '../blocks';
import { type FunPlace, FunRender } from '../FunRender';
import { GuideManager } from '../GuideManager';

const GetFromPanelSkin = skin(
  'GetFromPanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 430, title: 'title', close: 'btn', hint: 'lb1' },
    richLabel('note', {
      look: 'onPaper',
      y: 50,
      left: 32,
      right: 32,
      height: 68,
      align: 'center',
      verticalAlign: 'middle',
      fit: true,
    }),
    strip('bar', 'list', { x: 20, y: 128, width: 544, height: 180, gap: 13, itemRenderer: () => FunRender }),
    button('btn0', { centerX: 0, bottom: 32, width: 240, kind: 'second', textId: 1000002 /* 确定 */ }),
  ),
);

/** For players whose level is too low for their stage. The panel then also tells which level they need. */
export const LOW_LEVEL = 2;
/** Functions that only sell things for money. */
const sellers: number[] = [Functions.recharge, Functions.highlights, Functions.firstRecharge];

/** The places that a `guide` lists. It names functions, and tabs behind a comma: "7;36;19,1". */
const placesOf = (guide: string): FunPlace[] =>
  guide
    .split(';')
    .filter(Boolean)
    .flatMap((entry) => {
      // "19,1" gives id 19 and idx 1. "7" has no second part, so idx falls back to 0.
      const [id, idx = 0] = entry.split(',').map(Number);
      // Unknown functions, and sellers while Main.showGold is off, give an empty array, which
      // flatMap drops.
      if (!FunDefinition.instance.find(id) || (!Main.showGold && sellers.includes(id))) return [];
      const fun = FunDefinition.instance.getVo(id);
      // The guide keeps its first two parts and gets idx as the third: "5,2,0" with idx 1 becomes
      // "5,2,1". An empty or absent guide stays as it is.
      return [Object.assign(fun, { idx, guide: fun.guide && [...fun.guide.split(',').slice(0, 2), idx].join() })];
    });

/** Shows where to get an item, with buttons that lead there. */
export class GetFromPanel extends skinned(Dialog, GetFromPanelSkin) {
  static get instance(): GetFromPanel {
    return single(GetFromPanel);
  }

  protected override closeParts = ['btn0'];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.list.on(TAP, this.go, this);
  }

  override show(guide: string, name: string, type = 1): void {
    const places = placesOf(guide);
    if (!places.length) {
      // The panel may still be open with the places of an earlier call, so it closes instead of
      // keeping them on view.
      this.hide();
      return;
    }
    super.show();
    const isLow = type === LOW_LEVEL;
    this.title.text = getLanguage(isLow ? 1001041 /* 等级不足 */ : 1000163 /* 获取途径 */);
    const needed = `${getLanguage(1001042 /* 推荐等级： */)} ${RoleData.instance.nowBattleVo?.player_level}\n`;
    // “可以从这里获得：”
    this.note.markup = `${isLow ? needed : ''}<font color='#003d64'>【${name}】</font>${getLanguage(1000164)}`;
    this.list.dataProvider = places;
  }

  private go({ target }: Touch): void {
    // A touch can land on a part inside a row, so the row is looked up from there. A tap that hits
    // no row leaves the panel open.
    const place = closest(target, FunRender)?.data;
    if (!place) return;
    // A function that can't be entered starts no guide, but the panel closes all the same.
    if (mayEnter(place.id)) {
      GuideManager.show(place.guide);
      ShenChongData.instance.bagchange++;
    }
    this.hide();
  }
}

/** Shows where to get an item, if it can be got now. */
export function showSources(item: { guide?: string; name: string } | undefined): void {
  if (item?.guide && item.guide !== '0') GetFromPanel.instance.show(item.guide, item.name);
}
