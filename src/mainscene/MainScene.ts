import { MovieClip } from '../core/anim/MovieClip';
import { tellFeatures } from '../core/feature';
import { BindUtil } from '../core/mvc/data';
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { Scene } from '../core/ui/Scene';
import { Component } from '../engine/component';
import { Image } from '../engine/image';
import { setProps } from '../engine/skin';
import { EquipData } from '../player/equip/EquipData';
import { RoleData } from '../player/RoleData';
import { getMovieClipStr } from '../widgets/heroCells';

/** Where the line-up stands, by its places, from the middle of the screen. */
const places: Record<number, [x: number, y: number]> = {
  1: [0, 230],
  2: [-130, 160],
  3: [130, 160],
  4: [-210, 270],
  5: [210, 270],
  6: [-100, 340],
  7: [100, 340],
};

/** The town in front of which the player's line-up waits. */
export class MainScene extends Scene {
  private people = new Component();

  constructor() {
    super();
    this.addChild(
      setProps(new Image(), { source: 'town_jpg', centerY: 0 }),
      setProps(this.people, { width: 0, height: 0, centerX: 0, centerY: 0 }),
    );
    this.people.sortableChildren = true;
    BindUtil.bindSetter(this.showPeople, RoleData.instance, 'update', this);
    RoleData.instance.startNoteWatch();
    EquipData.instance.startNoteWatch();
    BindUtil.bindSetter(() => tellFeatures('firstLook'), RoleData.instance, 'updateInfo', this, true);
  }

  override create(): void {
    LoadingComponent.instance.state = 1;
    this.showPeople();
  }

  private showPeople(): void {
    const heroes = RoleData.instance.heroList.filter(({ teamPos }) => teamPos in places);
    for (const old of this.people.removeChildren()) old.destroy();
    for (const { heroId, teamPos } of heroes) {
      const [x, y] = places[teamPos];
      this.people.addChild(setProps(new MovieClip(getMovieClipStr(heroId)), { x, y, zIndex: y }));
    }
  }
}
