/*
 * Two pickers over the player's life stars: one puts a single star into a hero's slot, the other
 * ticks stars for breaking. Both build their rows from the same `starRow` parts and `showRow`, and
 * both take their stars from LifeStarData. The single picker keeps the hero, the slot and the
 * present kind from `show`; its rows read them back to decide whether a star fits, and a choice
 * leaves as a LifeStarOnEvent. The other sends no event: it hands the ticked stars to
 * `chooseToBreak`, which updates the shared `breakList`.
 */
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage, levelText } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import type { Component } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, checkBox, image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { ManyPicker, manyPicker, TickRow } from '../../widgets/bags/ManyPicker';
import { PICKER_ROW, Picker, picker, unfitNote } from '../../widgets/bags/Picker';
import { frameOf, tint } from '../../widgets/goods/itemCells';
import { showStar } from './LifeStarCells';
import { LifeStarData, MOST_BROKEN } from './LifeStarData';
import { LifeStarOnEvent } from './LifeStarEvents';
import type { LifeStarVo } from './tables';

const starRow = bundle(
  card({}),
  image('bg', { x: 12, y: 12, width: 90, height: 90 }),
  label('nameLb', { look: 'onPaper', x: 118, y: 12, width: 230, fit: true }),
  label('lv', { look: 'noteOnPaper', x: 118, y: 45, width: 90, fit: true }),
  label('attLb', { look: 'noteOnPaper', x: 210, y: 45, width: 170, fit: true }),
);
type StarRow = Component & Record<'nameLb' | 'lv' | 'attLb', Label> & { bg: Image };

function showRow(row: StarRow, star: LifeStarVo): void {
  row.bg.source = frameOf(star.quality);
  // 57 is the middle of the frame: it starts at 12 and is 90 wide and high, so 12 + 45.
  showStar(row, star, { x: 57, y: 57 });
  row.nameLb.text = star.name;
  tint(row.nameLb, star.quality);
  row.lv.text = getLanguage(1001137 /* 等级： */) + star.lv;
  // A star without an effect gets no attribute text. Such stars can turn up in the list for
  // breaking, while `getBagLifeStars` leaves them out.
  row.attLb.text = star.effect && AttributeDefinition.instance.getNameAttStr1(star.effect, 1, star.lv);
}

const LifeStarChooseRenderSkin = skin(
  'LifeStarChooseRenderSkin',
  PICKER_ROW,
  starRow,
  label('wearer', { look: 'noteOnPaper', x: 118, y: 75, width: 270, fit: true }),
  button('btn', { x: 408, y: 25, width: 132, textId: 1001113 /* 佩戴 */ }),
  unfitNote('unfit', 1003416 /* 已戴同类命星 */),
);

/** A star that the hero could wear, and its present wearer. A hero wears at most one of each kind. */
export class LifeStarChooseRender extends skinned(ListRenderer<LifeStarVo>, LifeStarChooseRenderSkin) {
  protected refresh(): void {
    const star = this.data;
    showRow(this, star);
    const { heroId, starType } = LifeStarChoosePanel.instance;
    // The star that leaves the slot must not block its own kind. If a hero wears kinds 3 and 5 and
    // replaces the 3, then stars of kind 3 or 7 fit, but those of kind 5 don't.
    const fits = star.type === starType || !LifeStarData.instance.hasSameType(heroId, star.type);
    this.btn.visible = fits;
    this.unfit.visible = !fits;
    const wearer = fits ? RoleData.instance.getHero(star.belongPid) : undefined;
    this.wearer.text = wearer && getLanguage(1005114 /* {0} 佩戴中 */, `${levelText(wearer.level)} ${wearer.name}`);
  }
}

/**
 * Lets the player choose a star for a hero's slot. `starType` is the kind of the star that is there now and will leave
 * the slot.
 */
export class LifeStarChoosePanel extends skinned(
  Picker<LifeStarVo>,
  skin(
    'LifeStarChoosePanelSkin',
    SCREEN,
    picker(() => LifeStarChooseRender, 1003415 /* 选择命星 */),
  ),
) {
  static get instance(): LifeStarChoosePanel {
    return single(LifeStarChoosePanel);
  }

  protected override lift = 60;
  heroId = 0;
  starType = 0;
  private pos = 0;

  /**
   * The three fields are set before the list is filled, because each row reads `heroId` and
   * `starType` from the instance when it refreshes. `starType` stays 0 when the slot is empty.
   */
  override show(heroId: number, pos: number, starType = 0): void {
    this.heroId = heroId;
    this.pos = pos;
    this.starType = starType;
    super.show();
    // Stars that other heroes wear are listed too, so a choice can move a star from one hero to
    // another.
    this.fill(LifeStarData.instance.getBagLifeStars());
  }

  /**
   * Only asks for the change. The star moves in LifeStarData when the reply to LifeStarOnEvent
   * calls `changePos`.
   */
  protected choose({ id: starPid }: LifeStarVo): void {
    const { heroId: heroPid, pos: pose } = this;
    MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarOnEvent({ starPid, heroPid, pose }));
  }
}

const LifeStarChooseRender1Skin = skin(
  'LifeStarChooseRender1Skin',
  PICKER_ROW,
  starRow,
  checkBox('box', { x: 476, y: 36 }),
);
class LifeStarChooseRender1 extends skinned(TickRow<LifeStarVo>, LifeStarChooseRender1Skin) {
  protected override refresh(): void {
    super.refresh();
    showRow(this, this.data);
  }
}

const TOO_MANY = 1003430 /* 一次最多分解十二… */;

/** Lets the player choose stars to break. */
export class LifeStarBreakPicker extends skinned(
  ManyPicker<LifeStarVo>,
  skin(
    'LifeStarBreakPickerSkin',
    SCREEN,
    manyPicker(() => LifeStarChooseRender1, 1003429 /* 选择要分解的命星 */, 1003425 /* 一键选择 */),
  ),
) {
  static get instance(): LifeStarBreakPicker {
    return single(LifeStarBreakPicker);
  }
  protected limit = MOST_BROKEN;

  override show(): void {
    super.show();
    const stars = LifeStarData.instance;
    // The first list is the whole bag, the worst first, without the filter and the cut that `auto`
    // would bring. The second holds the stars already chosen; `breakList` may have empty places,
    // which are dropped here.
    this.fill(
      stars.getBreakStars(false),
      stars.breakList.filter((star) => star !== undefined),
    );
  }

  protected override refuse(): void {
    ErrorCode.addLanguage(getLanguage(TOO_MANY));
  }

  /** Each tick counts at once. */
  protected override ticked(chosen: LifeStarVo[]): void {
    this.settle(chosen);
  }
  /**
   * Stars that stay chosen keep their places, and new ones fill the gaps. With places A, empty, C
   * and the choice A, C, D the result is A, D, C.
   */
  protected settle(chosen: LifeStarVo[]): void {
    LifeStarData.instance.chooseToBreak(chosen);
  }
}
