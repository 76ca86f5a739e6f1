import { HdAddData } from '../activity/periods/HdAddData';
import { Halls } from '../config/halls';
import { fromFeatures } from '../core/feature';
import { Main } from '../core/startup/Main';
import { getLanguage } from '../core/text/LanguageManager';
import { TimeUtil } from '../core/time/TimeUtil';
import { ListRenderer } from '../core/ui/ListRenderer';
import { type IconId, lookAlikes, type TopIcon } from '../core/ui/places';
import { well } from '../core/ui/style';
import { UIUtil } from '../core/util/UIUtil';
import { TAP } from '../engine/component';
import { label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { SECOND } from '../engine/units';
import { ShopHallDefinition } from '../shop/tables';
import { sceneSign } from '../widgets/SceneSign';
import { follow } from '../widgets/visit';
import { iconIdOf, type TopVo } from './TopIconData';

/** For each kind of icon the beginning of its pictures' names, and the texts with its name. */
const kinds = [
  { start: 'topBtn_', nameOf: (id: number) => 1004400 /* 贵族… */ + id },
  { start: 'topBtn_d_', nameOf: (id: number) => 1004450 /* 首充… */ + id },
  { start: 'topBtn_h_', nameOf: (id: number) => 1004480 /* 图鉴… */ + id },
];
const names: Record<string, (() => string | undefined) | undefined> = {
  '0.8': () => (Main.VERSION(Main.PF_ZEB) ? getLanguage(1011862 /* 订阅 */) : undefined),
  '0.18': () => getLanguage(1008300 /* 刮刮乐 */),
  '0.19': () => ShopHallDefinition.instance.getVo(Halls.pairs).name,
  '0.21': () => getLanguage(1004471 /* 积分店 */),
};

const RAYS = 'huodongtexiaobiao';
const ALARM = 'huodongtexiao';
/** The light behind an icon that players should notice, by the icon's id. */
const lights: Record<string, string | (() => string) | undefined> = {
  '2.11': ALARM,
  ...Object.fromEntries(
    ['1.1', '1.5', '1.7', '1.13', '0.4', '0.14', '0.16', '2.4', '2.8', '2.9'].map((id) => [id, RAYS]),
  ),
  '2.2': () => (HdAddData.instance.addList.length ? RAYS : ''),
  // The peak battle begins soon.
  '2.7': () => (Number(entryOf('2.7')?.left?.()) > 0 ? ALARM : ''),
};

const entryOf = (id: string): TopIcon | undefined => fromFeatures('topIcons', id);

/** Writes the seconds that are left. A word is shown as it is. */
function textOf(left: number | string = 0): string {
  if (typeof left === 'string') return left;
  return left > 0 ? TimeUtil.formatDays(left * SECOND) : '';
}

const TopIconRenderSkin = skin(
  'TopIconRenderSkin',
  { width: 78, height: 84, touchThrough: true },
  sceneSign('btn', { width: 78, height: 84 }),
  well(
    'clock',
    { x: 5, y: 35, width: 68, height: 27, touchEnabled: false, touchChildren: false },
    label('time', { look: 'gain', size: 18, x: 1, y: 3, width: 66, align: 'center', fit: true }),
  ),
);

/** An icon of the rows at the upper edge of the main screen and of the city. */
export class TopIconRender extends skinned(ListRenderer<TopVo>, TopIconRenderSkin) {
  protected override childrenCreated(): void {
    this.btn.on(TAP, () => this.tapped());
  }

  get id(): IconId {
    return iconIdOf(this.data);
  }

  protected refresh(): void {
    const { id } = this;
    const [kind, picture] = (lookAlikes[id] ?? id).split('.');
    this.btn.up = `tipBtn_json.${kinds[Number(kind)].start}${picture}`;
    this.btn.text = names[id]?.() || getLanguage(kinds[this.data.idx].nameOf(this.data.id));
    this.btn.note.visible = this.data.status === 1;
    this.showTime();
  }

  /** Updates what changes each second. */
  showTime(): void {
    const { id } = this;
    const { left, count } = entryOf(id) ?? {};
    this.time.text = textOf(left?.());
    this.clock.visible = !!this.time.text;
    this.btn.count = count?.() ?? 0;
    const light = lights[id] ?? '';
    UIUtil.showMcFlash(this, typeof light === 'string' ? light : light(), { name: 'light', x: 39, y: 34, index: 0 });
  }

  private tapped(): void {
    const entry = entryOf(this.id);
    if (entry) follow(entry.way);
  }
}
