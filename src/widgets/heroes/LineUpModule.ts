import { SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import type { Scroller } from '../../engine/scroller';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import type { HeroVo } from '../../player/hero/HeroVo';
import { LAST_FRONT } from '../../player/lineUp/rules';
import { RoleData } from '../../player/RoleData';
import { Module } from '../Module';
import { RolePic } from './heroCells';
import { heroStrip, markHead, noteHeads, stepStrip } from './heroStrip';

/** Heroes of the strip that are in view without scrolling. */
export const HEADS_IN_VIEW = 5;

/**
 * Base of windows about the heroes of the line-up. The player chooses one in a `heroStrip`. If another hero takes that
 * place in the line-up, the window shows the new one.
 */
export abstract class LineUpModule extends skinned(
  Module,
  skin(
    'LineUpModuleSkin',
    SCREEN,
    heroStrip(() => RolePic),
  ),
) {
  protected curHeroVo?: HeroVo;
  /** The heroes in the strip, and how many cells the arrows can move the strip. */
  protected heads = RoleData.instance.onRearHeroList;
  protected lastStep = 3;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.heros.dataProvider = this.heads;
    this.watch(RoleData.instance, ['update'], this.update);
    this.heros.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, RolePic)?.data;
      if (hero && hero.id > 0) this.choose(hero);
    });
    this.leftBtn.on(TAP, () => stepStrip(this.bar, -1, this.lastStep));
    this.rightBtn.on(TAP, () => {
      if (this.heros.cells.length > HEADS_IN_VIEW) stepStrip(this.bar, 1, this.lastStep);
    });
  }

  /** Called when the player's heroes or goods have changed, and when the window shows another tab. */
  protected update(): void {
    const { curTeamPos, onRearHeroList } = RoleData.instance;
    const there = this.curHeroVo && onRearHeroList.find(({ teamPos }) => teamPos === curTeamPos);
    this.heros.dataProvider.refresh();
    this.showHero(there ?? onRearHeroList[0]);
    const more = this.heros.cells.length - HEADS_IN_VIEW;
    if (RoleData.instance.curTeamPos > LAST_FRONT && more > 0)
      tween<Scroller>(this.bar).to({ scrollH: 93 * more }, 150);
  }

  protected showHero(hero: HeroVo | undefined): void {
    this.curHeroVo = hero;
    assign(RoleData.instance, { curTeamPos: hero?.teamPos ?? 0, selectPid: hero?.id ?? 0 });
    markHead(this.heros);
  }

  /** Called when the player taps a hero of the strip. */
  protected choose(hero: HeroVo): void {
    this.showHero(hero);
  }

  /** Updates the red dots of the strip. */
  protected noteHeads(): void {
    noteHeads(this.heros);
  }
}
