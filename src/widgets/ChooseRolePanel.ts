import { ConfigManager } from '../config/loading/ConfigManager';
import { SeigeCityDefinition } from '../config/tables/siege';
import { CORE, UI_ID_SEIGE } from '../core/constants';
import { isOpen, tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { paperInner } from '../core/ui/style';
import { button, image, label, richLabel } from '../engine/kit';
import { single } from '../engine/single';
import { part, skin, skinned } from '../engine/skin';
import { SeigeStationEvent } from '../modes/seige/SeigeEvents';
import { FormationOnEvent } from '../player/formation/FormationEvents';
import type { HeroVo } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { GuideManager } from './GuideManager';
import { RolePic3, setHero } from './heroCells';
import { PICKER_ROW, Picker, picker } from './Picker';

/** What a hero is chosen for: a place of the line-up, an advance that takes a hero, the garrison of a city. */
const LINE_UP = 1;
const ADVANCE = 2;
const GARRISON = 3;

const SHOP = 19;
const HERO_SHOP = '1,216,2';

export const ChooseRoleRenderSkin = skin(
  'ChooseRoleRenderSkin',
  PICKER_ROW,
  paperInner({ x: 0, ...PICKER_ROW }),
  part(RolePic3)('role', { x: 14, y: 13, scaleX: 0.8, scaleY: 0.8 }),
  image('quality', { x: 104, y: 10, width: 34, height: 34 }),
  label('nameLb', { look: 'body', x: 144, y: 13, width: 232, fit: true }),
  label('note0', { look: 'noteOnPaper', size: 18, x: 108, y: 45, width: 268, fit: true }),
  richLabel('note1', { look: 'onPaper', size: 18, x: 108, y: 70, width: 268, fit: true }),
  label('station', { look: 'value', size: 18, x: 384, y: 8, width: 146, align: 'center', fit: true }),
  button('btn', { x: 394, y: 26, width: 126, height: 56 }),
);

/** A hero who can be chosen. */
export class ChooseRoleRender extends skinned(ListRenderer<HeroVo>, ChooseRoleRenderSkin) {
  protected refresh(): void {
    const hero = this.data;
    const { quality, type } = ChooseRolePanel.instance;
    this.role.data = hero;
    this.quality.source = `ui_q${hero.quality}_png`;
    setHero(this.nameLb, undefined, hero);
    this.note0.text = getLanguage(1001135, ConfigManager.instance.getHeroJobTypeRange(hero));
    this.note1.runs = [{ text: `${getLanguage(1003234)} ` }, { text: String(hero.fighting), color: '#b3541a' }];
    const isStationed = type === GARRISON && hero.defCity > 0;
    const city = isStationed ? SeigeCityDefinition.instance.find(hero.defCity) : undefined;
    this.station.text = city ? getLanguage(1002624, city.city_name) : '';
    if (city) this.station.color = city.getColor1();
    this.btn.text = getLanguage(type === GARRISON ? 1002623 : 1001134);
    this.btn.visible = !(isStationed && quality.includes(String(hero.defCity)));
    this.btn.y = isStationed ? 38 : 24;
  }
}

const byRank = (a: HeroVo, b: HeroVo): number =>
  b.quality - a.quality || b.awakenLv - a.awakenLv || b.stages - a.stages || b.level - a.level;

export const ChooseRolePanelSkin = skin(
  'ChooseRolePanelSkin',
  { width: 640, height: 1136 },
  picker(() => ChooseRoleRender),
);

/** Lets the player choose a hero. Who has none to choose is led to where they are sold. */
export class ChooseRolePanel extends skinned(Picker<HeroVo>, ChooseRolePanelSkin) {
  static get instance(): ChooseRolePanel {
    return single(ChooseRolePanel);
  }

  protected override texts = { title: 1001133 };
  /** What it is for: 1 the line-up, 2 an advance, 3 a garrison. */
  type = LINE_UP;
  /** For an advance the grades that it may take, as "345"; for a garrison the city's id. */
  quality = '';
  private pos = -1;

  /** `heroId` is the kind of hero that stands in the place now, who may be replaced by another of the kind. */
  override show(quality: string, pos = -1, heroId = 0, type = LINE_UP): void {
    Object.assign(this, { quality, pos, type });
    const role = RoleData.instance;
    const heroes =
      type === LINE_UP
        ? role.getChooseHeros(heroId)
        : type === ADVANCE
          ? role.getQualityHeros(quality)
          : role.getNotStationHeros();
    if (heroes.length) {
      super.show();
      this.fill([...heroes].sort(byRank));
    } else if (isOpen(SHOP, true)) GuideManager.show(HERO_SHOP);
    tellGuide(1, 3);
  }

  protected override dismiss(): void {
    Object.assign(RoleData.instance, { ChooseRoleBol: false, ChooseRolePos: 0 });
    super.dismiss();
  }

  protected choose({ id }: HeroVo): void {
    if (this.type === LINE_UP) MvcEventDispatcher.dispatch(CORE, new FormationOnEvent(id, this.pos));
    else if (this.type === ADVANCE) RoleData.instance.consumeVo = RoleData.instance.getHero(id);
    else MvcEventDispatcher.dispatch(UI_ID_SEIGE, new SeigeStationEvent(Number(this.quality), id, this.pos));
    tellGuide(2, 4);
  }
}

/** The first group of steps that leads here has fewer steps before it than the others. */
function tellGuide(first: number, others: number): void {
  tellFeatures('guideStep', 104, first);
  for (const group of [111, 120, 122]) tellFeatures('guideStep', group, others);
}
