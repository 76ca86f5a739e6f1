import { getRewards } from '../../config/formats/rewards';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { Component, TAP } from '../../engine/component';
import { setProps } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { showDaysLeft } from '../../widgets/events/countEvent';
import { PackRow } from '../../widgets/events/PackRow';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { captions, PackList } from './packs';

/** Pixels from the foot of a pack up to the hero's feet, and from its top down to the hero's head. */
const [FEET, HEAD] = [150, 46];
/** No figure in the pack is higher. */
const FIGURE_HEIGHT = 540;
/** Width of the area that takes taps. */
const FIGURE_WIDTH = 110;

/** A pack. If a hero comes with it, a tap on the figure tells about the hero. */
class HuoDong4Render extends PackRow {
  private readonly figure = new Component();

  private get hero(): HeroVo | undefined {
    return getRewards(this.data.reward).find((reward) => reward instanceof HeroVo) as HeroVo | undefined;
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The shop window comes behind it.
    this.addChildAt(setProps(this.figure, { label: 'figure', y: HEAD, width: FIGURE_WIDTH, touchChildren: false }), 1);
    this.figure.on(TAP, () => RoleTip.instance.show(this.hero!));
  }

  protected override refresh(): void {
    super.refresh();
    const { hero, figure } = this;
    const height = this.height - FEET - HEAD;
    assign(figure, { visible: !!hero, x: (this.width - FIGURE_WIDTH) / 2, height });
    const place = { name: 'hero', x: FIGURE_WIDTH / 2, y: height, scale: height / FIGURE_HEIGHT };
    UIUtil.showMc(figure, hero ? `${hero.pic}_l` : '', place);
  }
}

/** Packs with points for the exchange of the same days. */
export class HuoDong4 extends PackList {
  protected override row = HuoDong4Render;
  protected override captions = captions;

  protected override update(): void {
    super.update();
    showDaysLeft(this.time, this.hall);
  }
}
