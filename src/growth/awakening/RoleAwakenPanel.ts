/*
 * Shows two popups, one for a completed layer of awakening and one for a hero who has soared. Both
 * follow the same course: the light plays while the contents are hidden, and after a pause the
 * hero is looked up, presented and described by the popup's own `tell`. The hero isn't passed in
 * but found by an id in RoleAwakenData, so `heroPid` or `heroPid1` has to be set beforehand.
 */
import { MAIN } from '../../config/growth';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { getLanguage } from '../../core/text/LanguageManager';
import { SCREEN, well } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { stepLine, valueBox } from '../../widgets/heroes/growth';
import { setHero } from '../../widgets/heroes/heroCells';
import { Reveal, reveal } from '../../widgets/heroes/Reveal';
import { layerGain, showAura, showSoaring, titleOf, valuesIn } from './AwakenTab';
import { RoleAwakenData } from './RoleAwakenData';
import { STEPS_OF_LAYER } from './rules';

/** Milliseconds between the light and the hero who steps out of it. */
const STEPPING_OUT_DELAY = 500;

/** Shows how a hero who has awakened or soared steps out of the light. */
abstract class AwakenReveal extends Reveal {
  protected override lift = 120;
  /**
   * Read when the pause is over, not when the popup opens, so it gives the hero as he is at that
   * moment.
   */
  protected abstract get hero(): HeroVo | undefined;

  override show(): void {
    super.show();
    // Hides the contents at once. The popup is used again and again, and would otherwise show the
    // previous hero during the pause.
    this.setShown(false);
    EffectUtil.showEftMulti('recruit_light', 320, Common.instance.stageHeight / 2);
    this.after(STEPPING_OUT_DELAY, () => {
      const { hero } = this;
      // If the id matches no hero, the contents stay hidden and nothing is described.
      if (!hero) return;
      this.setShown(true);
      this.present(hero);
      showAura(this.place, this.figure, hero);
      this.tell(hero);
    });
  }

  /**
   * Fills in the texts and values for this hero. It runs for each showing of the same object, so
   * whatever depends on the hero has to be set anew.
   */
  protected abstract tell(hero: HeroVo): void;

  private setShown(isShown: boolean): void {
    // The first child is left out and so stays visible while the others wait for the hero.
    for (const part of this.children.slice(1)) part.visible = isShown;
  }
}

/** Place of the hero's portrait before and after the step. */
const head = (k: number) => ({ x: k ? 392 : 164, width: 84, height: 84 });

/**
 * Frames, pictures and steps come in pairs, 0 for before and 1 for after. The labels take x and
 * width from `head` but undo its height, which is meant for the portrait.
 */
const RoleAwakenPanelSkin = skin(
  'RoleAwakenPanelSkin',
  SCREEN,
  reveal(
    stepLine('names', { x: 28, y: 730 }),
    each('frame', 2, (k) => image({ ...head(k), y: 778 })),
    each('pic', 2, (k) => image({ ...head(k), y: 778 })),
    each('step', 2, (k) => label({ look: 'gain', size: 20, ...head(k), height: undefined, y: 862, align: 'center' })),
    well(
      { y: 890, width: 420, height: 56 },
      label('note', { look: 'gain', left: 12, right: 12, y: 13, align: 'center' }),
    ),
  ),
);

/** Celebrates each layer of awakening that a hero has completed. */
export class RoleAwakenPanel extends skinned(AwakenReveal, RoleAwakenPanelSkin) {
  static get instance(): RoleAwakenPanel {
    return single(RoleAwakenPanel);
  }

  protected get hero(): HeroVo | undefined {
    return RoleData.instance.getHero(RoleAwakenData.instance.heroPid);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.names.setLooks({ look: 'heading', size: 24 }, { look: 'heading', size: 24 });
  }

  protected tell(hero: HeroVo): void {
    // The popup opens at the end of a layer, so the level is a multiple of five then: 15 gives
    // layer 3.
    const layer = Math.floor(hero.awakenLv / STEPS_OF_LAYER);
    const title = titleOf(hero);
    this.nameLb.text = hero.name;
    // The first layer has no number before it, so its old title stands bare. Layer 3 goes from
    // “+2” to “+3”.
    this.names.show(layer > 1 ? `${title}+${layer - 1}` : title, `${title}+${layer}`);
    for (const name of [this.names.now, this.names.next]) tint(name, hero.quality);
    // Both sides are drawn from the same hero, with the same portrait and advances; only the
    // titles above them differ.
    for (const k of [0, 1] as const) {
      setHero(undefined, this[`frame${k}`], hero);
      this[`pic${k}`].source = iconOf(hero);
      this[`step${k}`].text = `+${hero.stages}`;
      // Centred on the portrait: 42 is half its size of 84, and 778 + 42 = 820.
      UIUtil.showMcFlash(this.grpMid, 'qualityEft7', { name: `glow${k}`, x: head(k).x + 42, y: 820, scale: 0.93 });
    }
    this.note.text = `${getLanguage(1004924 /* 第{0}重圆满 */, layer)}: ${layerGain(hero.job, layer)}`;
  }
}

const RoleAwakenPanel1Skin = skin(
  'RoleAwakenPanel1Skin',
  SCREEN,
  reveal(
    stepLine('lb', { x: 28, y: 736 }),
    group(
      'values',
      { x: 20, y: 790, width: 600, height: 110 },
      each('att', 4, (k) => valueBox({ x: 6 + 304 * (k % 2), y: 54 * (k >> 1), height: 46 })),
    ),
  ),
);

/** Celebrates a hero who has soared. Shows what that gives, and what the next time will give. */
export class RoleAwakenPanel1 extends skinned(AwakenReveal, RoleAwakenPanel1Skin) {
  static get instance(): RoleAwakenPanel1 {
    return single(RoleAwakenPanel1);
  }

  protected get hero(): HeroVo | undefined {
    return RoleData.instance.getHero(RoleAwakenData.instance.heroPid1);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb.setLooks({ look: 'heading' }, { look: 'heading', color: '#8ee04a' });
  }

  protected tell(hero: HeroVo): void {
    this.nameLb.text = `${titleOf(hero)}+${Math.floor(hero.awakenLv / STEPS_OF_LAYER)}`;
    const boxes = [this.att0, this.att1, this.att2, this.att3];
    // Draws the values reached now and returns the row of the next soaring, or nothing if there is
    // none.
    const next = showSoaring(this.lb, boxes, hero);
    const then = next && valuesIn(next.effect);
    // The order of MAIN decides the box, so key k belongs to att k, and there can't be more keys
    // than the four boxes.
    MAIN.forEach((key, k) => {
      boxes[k].caption.text = `${AttributeDefinition.instance.getName(key)}：`;
      // An attribute that the next row doesn't mention counts as 0, while undefined is passed when
      // there is no next row at all.
      boxes[k].showNext(then && (then[key] ?? 0));
    });
  }
}
