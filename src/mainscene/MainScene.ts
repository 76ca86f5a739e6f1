import { MovieClip } from '../core/anim/MovieClip';
import { BindUtil } from '../core/mvc/data';
import { LoadingComponent } from '../core/ui/LoadingComponent';
import { Scene } from '../core/ui/Scene';
import { Component } from '../engine/component';
import { Image } from '../engine/image';
import { setProps } from '../engine/skin';
import { RoleData } from '../player/RoleData';

/** Where the player's people stand, from the middle of the screen; the lead figure comes first. */
const places = [
  [0, 190],
  [-150, 130],
  [150, 130],
  [-230, 250],
  [230, 250],
  [-90, 290],
  [90, 290],
  [0, 350],
];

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
  }

  override create(): void {
    LoadingComponent.instance.state = 1;
    this.showPeople();
  }

  private showPeople(): void {
    const { heroList, roleid } = RoleData.instance;
    const heroes = heroList.filter(({ teamPos }) => teamPos > 0 && teamPos < places.length);
    for (const old of this.people.removeChildren()) old.destroy();
    const names = [roleid === 1 ? 'nvzhujue' : 'nanzhujue', ...heroes.map(({ heroId }) => `hero${heroId}`)];
    for (const [k, name] of names.entries()) {
      const [x, y] = places[k];
      this.people.addChild(setProps(new MovieClip(name), { x, y, zIndex: y }));
    }
  }
}
