/*
 * Provides the views of one ranked player, a small card for the list and a larger stand with a
 * figure for the podium, and the like button that both contain. The list fills its cards through
 * data and refresh, while podium places are filled by a call of show. Both treat an entry without
 * pid as a free place and pass the entry on to the button, which hides itself there. Taps on the
 * button are handled by the panel around them, not here.
 */
import { getLanguage } from '../../../core/text/LanguageManager';
import { ListRenderer } from '../../../core/ui/ListRenderer';
import { card, well } from '../../../core/ui/style';
import { assign } from '../../../engine/assign';
import { Button, type ButtonProps } from '../../../engine/button';
import { group, image, label } from '../../../engine/kit';
import { part, skin, skinned, View } from '../../../engine/skin';
import { showPlayer } from '../../../widgets/heroes/figure';
import { setHero1 } from '../../../widgets/heroes/heroCells';
import { rankMark } from '../../../widgets/ranks/RankRow';
import type { CrossAllVo } from '../CrossServiceData';
import { fullName } from '../people';

/** A heart with the number of likes; grey once the player has given one. */
export class LikeButton extends Button {
  constructor() {
    super();
    this.kind = 'plain';
    // Turning enabled off in show is what switches the heart to its second picture.
    assign(this, { up: '240_json.like', disabled: '240_json.liked', look: 'count' });
  }

  protected override arrange(): void {
    super.arrange();
    // Keeps 34 pixels on the left free for the heart, so that the number stands beside it.
    this.caption.pin({ left: 34, right: 8 });
  }

  show({ pid, like, num = 0 }: CrossAllVo): void {
    // A free place has nobody to like, so the button disappears. A missing count reads as 0.
    this.visible = !!pid;
    this.enabled = !like;
    this.text = num;
  }
}
const likeButton = part<LikeButton, ButtonProps>(LikeButton);

const NOBODY = 1007417 /* 虚位以待 */;

const CrossAllPhRenerSkin = skin(
  'CrossAllPhRenerSkin',
  { width: 145, height: 116 },
  card({}),
  image('pic', { x: 12, y: 9, width: 62, height: 62 }),
  rankMark('rank', { x: 88, y: 1, scaleX: 0.66, scaleY: 0.66 }),
  likeButton('btn', { x: 78, y: 42, width: 62, height: 30 }),
  label('nameLb', { look: 'noteOnPaper', size: 17, x: 5, y: 84, width: 135, align: 'center', fit: true }),
);

/** A player below the podium. */
export class CrossAllPhRener extends skinned(ListRenderer<CrossAllVo>, CrossAllPhRenerSkin) {
  protected refresh(): void {
    const { pid, rank, picture = 0 } = this.data;
    this.rank.show(rank);
    // A free place shows an empty chair.
    if (pid) setHero1(this.pic, picture);
    else this.pic.source = '240_json.free';
    // Opacity, name and colour are set for both cases, so a card that first showed a free place
    // looks right when it gets a player, and the other way round.
    this.pic.alpha = pid ? 1 : 0.6;
    this.nameLb.text = pid ? fullName(this.data) : getLanguage(NOBODY);
    this.nameLb.color = pid ? '#a8690a' : '#7c4e25';
    this.btn.show(this.data);
  }
}

const CrossAllPhRener1Skin = skin(
  'CrossAllPhRener1Skin',
  { width: 200, height: 224 },
  image('stand', { x: 15, y: 140, touchEnabled: false }),
  group('person', { width: 200, height: 160, touchEnabled: false, touchChildren: false }),
  rankMark('rank', { x: 4, y: 30, scaleX: 0.9, scaleY: 0.9 }),
  well(
    { x: 10, y: 184, width: 180, height: 36, touchEnabled: false },
    label('nameLb', { look: 'count', left: 8, right: 8, y: 6, align: 'center', fit: true }),
  ),
  likeButton('btn', { x: 104, y: 146 }),
);

/** A player on the podium. */
export class CrossAllPhRener1 extends skinned(View, CrossAllPhRener1Skin) {
  /**
   * The entry from the last call of show. The panel reads pid and rank from it on a tap, under the
   * same field name as in the list's cards.
   */
  data?: CrossAllVo;

  protected override childrenCreated(): void {
    this.rank.number.look = 'heading';
  }

  show(climber: CrossAllVo): void {
    this.data = climber;
    const { pid, rank, picture } = climber;
    this.stand.source = rank === 1 ? '240_json.gold' : '240_json.silver';
    this.rank.show(rank);
    this.nameLb.text = pid ? fullName(climber) : getLanguage(NOBODY);
    this.btn.show(climber);
    // Keeps a free place apart from a player without a picture: no pid gives -1, a pid without
    // picture gives 0.
    const pictureId = pid ? (picture ?? 0) : -1;
    // The figure stands at the middle of the group's width of 200 and on its lower edge at 160.
    showPlayer(this.person, { pictureId, titleId: 0 }, { x: 100, y: 160, room: 150, scale: 0.88 });
  }
}
export const podiumPlace = part(CrossAllPhRener1);
