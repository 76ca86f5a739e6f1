import { Graphics, type PointData } from 'pixi.js';
import { CutScene } from '../../core/anim/CutScene';
import { SoundManager } from '../../core/sound/SoundManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { assign } from '../../engine/assign';
import { type Component, draw } from '../../engine/component';
import { area, group, image, label } from '../../engine/kit';
import { part, skin, skinned } from '../../engine/skin';
import { ease } from '../../engine/tween';
import { setHero } from '../../widgets/heroes/heroCells';
import type { HeroVo } from '../hero/HeroVo';
import { RARE, RecruitData } from './RecruitData';

export const CARD = { width: 136, height: 230 };
const MIDDLE = { x: 68, y: 115 };
/** The picture of a card, inside its rim. */
const INSIDE = { x: 7, y: 7, width: 122, height: 184 };

const RecruitCardRenderSkin = skin(
  'RecruitCardRenderSkin',
  CARD,
  image('bg', CARD),
  area('imgMask', INSIDE),
  image('pic', { x: -9, y: -6, width: 154, height: 220 }),
  image('country', { x: 4, y: 4, width: 40, height: 40 }),
  label('nameLb', { look: 'value', size: 20, x: 10, y: 194, width: 116, align: 'center', fit: true }),
);

/** The face of a card, with a hero. */
class RecruitCardRender extends skinned(ListRenderer<HeroVo>, RecruitCardRenderSkin) {
  protected override childrenCreated(): void {
    const { x, y, width, height } = INSIDE;
    const shape = new Graphics().roundRect(0, 0, width, height, 9).fill(0xffffff);
    this.pic.mask = draw(this.imgMask, shape);
    this.imgMask.position.set(x, y);
  }

  protected refresh(): void {
    const { quality, country, pic } = this.data;
    this.bg.source = `218_json.218_card_${quality}`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.pic.source = `${pic}_2_png`;
    setHero(this.nameLb, undefined, this.data);
  }
}

const RecruitDrawRenderSkin = skin(
  'RecruitDrawRenderSkin',
  { ...CARD, touchChildren: false },
  part(RecruitCardRender)('viewCard'),
  group(
    'owned',
    { x: 6, y: 160, width: 124, height: 28, touchEnabled: false },
    image({ source: 'kit_json.veil', width: 124, height: 28 }),
    label({ look: 'note', size: 18, y: 4, width: 124, align: 'center', textId: 1011422 /* 已有此英雄 */ }),
  ),
  image('imgBack', CARD),
  image('imgCardEdge', CARD),
  image('imgNew', { source: '218_json.new', x: 78, y: -14 }),
);

/** Milliseconds of half a turn, and the same if the player has chosen quick draws. */
const HALF_TURN_TIME = 150;
const QUICK_TURN_TIME = HALF_TURN_TIME / 4;

/**
 * Milliseconds for which a card with a rare hero keeps the player waiting, and the points to which it jerks in that
 * time.
 */
const SUSPENSE_TIME = 2000;
const JOLTS: [x: number, y: number, ms: number][] = [
  [-2, -1, 120],
  [3, -3, 120],
  [-2, 4, 120],
  [4, -4, 100],
  [4, 1, 100],
  [-4, -4, 100],
  [-5, 5, 90],
  [5, -5, 90],
  [-3, 6, 80],
  [2, -6, 80],
  [-6, -5, 80],
  [6, -6, 70],
  [3, 6, 70],
];

/** A card with a drawn hero. Its x and y are those of its middle, around which it turns. */
export class RecruitDrawRender extends skinned(ListRenderer<HeroVo>, RecruitDrawRenderSkin) {
  private scene = new CutScene();

  constructor() {
    super();
    this.pivot.copyFrom(MIDDLE);
  }

  protected override childrenCreated(): void {
    for (const side of this.sides) {
      side.pivot.copyFrom(MIDDLE);
      side.position.copyFrom(MIDDLE);
    }
  }

  protected refresh(): void {
    const { quality } = this.data;
    this.viewCard.data = this.data;
    this.imgBack.source = `218_json.218_cardBack_${quality}`;
    this.imgCardEdge.source = `218_json.218_cardFla_${quality}`;
  }

  /** Shows the card at once with its face or back, without an effect. */
  clearMC(faceUp: boolean): void {
    this.scene.cancel();
    for (const side of this.sides) {
      side.position.copyFrom(MIDDLE);
      side.scale.set(1);
      side.alpha = 1;
    }
    this.viewCard.visible = faceUp;
    this.imgBack.visible = this.imgCardEdge.visible = !faceUp;
    this.imgNew.visible = faceUp && this.isNew;
    this.imgNew.alpha = 1;
    this.owned.visible = false;
  }

  /** Key of the hero's picture. */
  get picture(): string {
    return this.viewCard.pic.source!;
  }

  /**
   * Turns the face up and then calls `next`. For a rare hero it calls `enter` instead, which shows the great entrance.
   */
  showTurnEft(isQuick: boolean, next: () => void, enter: (hero: HeroVo) => void): void {
    const { quality } = this.data;
    this.clearMC(false);
    if (quality < RARE || isQuick) this.flip(isQuick ? QUICK_TURN_TIME : HALF_TURN_TIME, next);
    else {
      this.tremble(quality > RARE ? 'jindoudong' : 'hongdoudong');
      const open = () => {
        enter(this.data);
        this.clearMC(true);
        this.tell();
      };
      this.scene.play([[SUSPENSE_TIME, open]]);
    }
  }

  private flip(half: number, next: () => void): void {
    const { scene, viewCard, imgBack, imgCardEdge } = this;
    SoundManager.instance.play('fanpai_mp3');
    const widen = (side: Component, done = () => {}) =>
      scene.tween(side).to({ scaleX: 1 }, half, ease.quartOut).call(done);
    const open = () => {
      viewCard.visible = true;
      viewCard.scaleX = 0;
      if (this.data.quality < RARE) scene.effect(this, 'fanpai', MIDDLE);
      widen(imgCardEdge);
      widen(viewCard, () => {
        assign(imgBack, { visible: false, scaleX: 1 });
        scene
          .tween(imgCardEdge)
          .to({ alpha: 0 }, 500)
          .call(() => Object.assign(imgCardEdge, { visible: false, alpha: 1 }));
        this.tell();
        next();
      });
    };
    scene.tween(imgCardEdge).to({ scaleX: 0 }, half, ease.quartIn);
    scene.tween(imgBack).to({ scaleX: 0 }, half, ease.quartIn).call(open);
  }

  private tremble(glow: string): void {
    const { x, y } = MIDDLE;
    this.scene.play([[700, () => this.scene.effect(this, glow, MIDDLE)]]);
    for (const side of [this.imgBack, this.imgCardEdge]) {
      const jerks = this.scene
        .tween<Component>(side)
        .wait(300)
        .to({ y: y - 3 }, 400)
        .wait(100);
      for (const [dx, dy, ms] of JOLTS) jerks.to({ x: x + dx, y: y - 3 + dy }, ms, ease.quadInOut);
    }
  }

  /** Marks the hero if the player didn't have this kind, or says that there is one already. */
  private tell(): void {
    const mark = this.isNew ? this.imgNew : this.owned;
    assign(mark, { visible: true, alpha: 0 });
    this.scene.tween<Component>(mark).to({ alpha: 1 }, 600);
  }

  private get isNew(): boolean {
    return RecruitData.instance.judgeNewHero(this.data.heroId);
  }
  private get sides(): Component[] {
    return [this.viewCard, this.imgBack, this.imgCardEdge];
  }
}

/** A card for a skin. `slot` is the middle of the card. */
export const drawnCard = (slot: PointData) => part(RecruitDrawRender)(slot);
