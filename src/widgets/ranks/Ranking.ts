import { TitleDefinition } from '../../activity/targets/tables';
import { page, rowList } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP, type Touch } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import type { ItemRenderer } from '../../engine/list';
import { bundle, type PartProps, part, setProps, skin, skinned, View } from '../../engine/skin';
import { getMovieClipStr } from '../heroes/heroCells';
import { ownRank, type Ranked } from './RankRow';

/**
 * The three places on the podium: middle, height above the foot, width, and scale of the figure. The first one is in
 * the middle.
 */
const steps = [
  { x: 320, y: 188, width: 196, scale: 0.5 },
  { x: 128, y: 144, width: 172, scale: 0.43 },
  { x: 512, y: 120, width: 172, scale: 0.43 },
];
export const PODIUM_HEIGHT = 472;
/** Size of a medal beside a player's feet, and on a free place. */
const [SMALL_MEDAL, LARGE_MEDAL] = [48, 96];
/** Pixels from the feet of a figure of full size to the title above it, and the part of its size that leaves room. */
const TITLE_HEIGHT = 570;
const BELOW_TITLE = 0.85;
/** Top of the podium. There the header doesn't cover the head of the first player. */
export const PODIUM_TOP = 84;

const place = (k: 0 | 1 | 2) => {
  const { x, y, width } = steps[k];
  const line = { x: x - width / 2, width, align: 'center', fit: true, touchEnabled: false } as const;
  return bundle(
    image(`medal${k}`, { source: `ui_json.ui_8${k + 1}`, touchEnabled: false }),
    label(`name${k}`, { look: 'body', ...line, y: PODIUM_HEIGHT - y + 26 }),
    label(`value${k}`, { look: 'heading', size: 20, ...line, y: PODIUM_HEIGHT - y + 56 }),
    label(`note${k}`, { look: 'note', ...line, y: PODIUM_HEIGHT - y + 82 }),
  );
};

const PodiumSkin = skin(
  'PodiumSkin',
  { width: 640, height: PODIUM_HEIGHT },
  image({ source: 'podium_jpg', left: 0, right: 0, bottom: 0, touchEnabled: false }),
  group('figures', { width: 640, height: PODIUM_HEIGHT, touchChildren: false }),
  place(0),
  place(1),
  place(2),
);

/** The podium with the figures of the first three. Emits 'player' for a tap on one, with the place from 0. */
class Podium extends skinned(View, PodiumSkin) {
  protected override childrenCreated(): void {
    this.on(TAP, ({ global }: Touch) => {
      const { x } = this.toLocal(global);
      this.emit(
        'player',
        steps.findIndex((step) => Math.abs(step.x - x) < step.width / 2),
      );
    });
  }

  /** Shows the first three with their medals. */
  show(first: readonly Ranked[]): void {
    first.forEach(({ name, value, note, picture, titleId = 0 }, k) => {
      const isTaken = picture !== undefined;
      const title = isTaken ? (TitleDefinition.instance.find(titleId)?.pic ?? '') : '';
      const { x, y, width } = steps[k];
      const scale = steps[k].scale * (title ? BELOW_TITLE : 1);
      const feet = PODIUM_HEIGHT - y;
      const size = isTaken ? SMALL_MEDAL : LARGE_MEDAL;
      setProps(this[`medal${k as 0 | 1 | 2}`], {
        x: isTaken ? x - width / 2 : x - size / 2,
        y: feet - size - (isTaken ? 2 : 20),
        width: size,
        height: size,
      });
      const clip = isTaken ? `${getMovieClipStr(picture)}_l` : '';
      const figure = UIUtil.showMc(this.figures, clip, { name: `figure${k}`, x, y: feet, scale });
      // The third figure looks to the middle.
      if (figure && k === 2) figure.scale.x = -scale;
      UIUtil.showMcFlash(this.figures, title, { name: `title${k}`, x, y: feet - TITLE_HEIGHT * scale, scale: 0.7 });
      this[`name${k as 0 | 1 | 2}`].text = name;
      this[`value${k as 0 | 1 | 2}`].text = value;
      this[`note${k as 0 | 1 | 2}`].text = note;
    });
  }
}
export const podium = part(Podium);

/**
 * A ranking on a window's page: the first three on the `podium`, the others in `list`, and the player's own place in
 * `own`:
 *
 *     skin('PaiHangPanelSkin', SCREEN, ranking(() => PaiHangLevelRender))
 *     this.podium.show(first); this.list.dataProvider = others; this.own.show(mine);
 */
export const ranking = (itemRenderer: ItemRenderer, props: PartProps = {}) =>
  bundle(
    podium('podium', { y: PODIUM_TOP }),
    page(
      'panel',
      { top: PODIUM_TOP + PODIUM_HEIGHT, ...props },
      rowList('bar', 'list', { top: 16, bottom: 112, itemRenderer, layout: column({ vgap: 6 }) }),
      ownRank('own', { left: 8, right: 8, bottom: 14 }),
    ),
  );
