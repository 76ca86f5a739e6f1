import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { ArenaData, type Gladiator } from './ArenaData';
import { RivalRender, rival } from './RivalRender';

const ArenaRenderSkin = skin(
  'ArenaRenderSkin',
  { width: 240, height: 270 },
  image({ source: '211_json.pedestal', x: 4, y: 180, width: 224, height: 84 }),
  rival(),
  image({ source: '211_json.place', x: 4, y: 212, width: 52, height: 52 }),
  label('lv', {
    look: 'value',
    x: 8,
    y: 212,
    width: 44,
    height: 50,
    align: 'center',
    verticalAlign: 'middle',
    fit: true,
  }),
);

/** An opponent in the arena. */
export class ArenaRender extends skinned(RivalRender<Gladiator>, ArenaRenderSkin) {
  protected refresh(): void {
    const { fighting, rank } = this.data;
    this.showRival(true);
    this.zdl.text = fighting;
    this.lv.text = rank || 0;
    this.visible = true;
  }

  /**
   * With `isOn`, only the opponent with the lowest rank stays visible, and only if the player has a better rank. All
   * attempts can be used at once against this opponent.
   */
  setQuick(isOn: boolean): void {
    const { anNiu, curRank } = ArenaData.instance;
    if (this.data) this.visible = !isOn || (anNiu > 0 && this.data.rank === anNiu && anNiu >= curRank);
  }
}
