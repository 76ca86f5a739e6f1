import { cellWith } from '../../core/ui/ListRenderer';
import { card, cards, filling, lacquer } from '../../core/ui/style';
import { image, label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import { setHero1 } from '../heroes/heroCells';

/** A row of a ranking, or the player's own row. */
export interface Ranked {
  /** The place, or 0 if the player has none. */
  rank: number;
  name: string;
  /** A text below the name, such as the server or the level. */
  note?: string;
  value: string | number;
  /** The portrait: 0 is the man, 1 the woman, any other number a hero. Undefined hides it. */
  picture?: number;
  /** The title that the podium shows above the player. */
  titleId?: number;
  /** Places after this one are shown as "100+". Only the player's own row uses it. */
  most?: number;
}

const MEDALS = 3;
/** Letter size of a single place. */
const PLACE_SIZE = 30;
/** Letter size of a range of places. */
const RANGE_SIZE = 24;

const RankMarkSkin = skin(
  'RankMarkSkin',
  { width: 64, height: 60, touchEnabled: false },
  image('medal', { centerX: 0, centerY: 0, width: 56, height: 56 }),
  label('number', {
    look: 'headingOnPaper',
    ...filling(0, 0),
  }),
);

/** A place in a ranking. The first three have medals. Others are numbers, such as "58", "4-10" or "100+". */
export class RankMark extends skinned(View, RankMarkSkin) {
  /** Shows a place, or the range from `first` to `last`. Places after `most` are shown as "100+". */
  show(first: number, last = first, most = Number.POSITIVE_INFINITY): void {
    const hasMedal = first === last && first > 0 && first <= MEDALS;
    this.medal.source = hasMedal ? `ui_json.ui_8${first}` : undefined;
    const text = last > most ? `${most}+` : first === last ? first : `${first}-${last}`;
    this.number.text = hasMedal || !first ? '' : text;
    this.number.size = last > first ? RANGE_SIZE : PLACE_SIZE;
  }
}
export const rankMark = part(RankMark);

const middle = { top: 0, bottom: 2, verticalAlign: 'middle', fit: true } as const;
const RANK_ROW = { width: 584, height: 78 };

const RankRowSkin = skin(
  'RankRowSkin',
  { ...RANK_ROW, touchChildren: false },
  card('ground'),
  rankMark('mark', { x: 4, centerY: -1 }),
  image('frame', { source: 'ui_json.ui_53', x: 74, centerY: -1, width: 62, height: 62 }),
  image('face', { x: 74, centerY: -1, width: 62, height: 62 }),
  label('nameLb', { look: 'onPaper', x: 150, y: 11, width: 250, fit: true }),
  label('note', { look: 'noteOnPaper', x: 150, y: 43, width: 250, fit: true }),
  label('value', { look: 'onPaper', right: 16, width: 160, align: 'right', ...middle }),
);
/** The x of the texts, without and with a portrait. */
export const TEXT = [84, 150];

/**
 * Base of the rows of rankings. Subclasses only say what to show: `protected ranked = (info: RankInfo): Ranked => …`
 */
export abstract class RankRow<T = any> extends cellWith(RankRowSkin)<T> {
  protected abstract ranked(data: T): Ranked;
  /** Whether this is the player's own row. It has another ground. */
  protected isOwn(_data: T): boolean {
    return false;
  }

  protected refresh(): void {
    const { rank, name, note, value, picture } = this.ranked(this.data);
    const hasFace = picture !== undefined;
    this.ground.source = this.isOwn(this.data) ? cards.chosen : cards.open;
    this.mark.show(rank);
    this.frame.visible = this.face.visible = hasFace;
    if (hasFace) setHero1(this.face, picture);
    this.nameLb.text = name;
    this.note.text = note;
    this.value.text = value;
    this.nameLb.x = this.note.x = TEXT[Number(hasFace)];
    this.nameLb.y = note ? 11 : 24;
  }
}

const OwnRankSkin = skin(
  'OwnRankSkin',
  { height: 92, touchEnabled: false, touchChildren: false },
  lacquer({ left: 0, right: 0, top: 0, bottom: 0 }),
  rankMark('mark', { x: 12, centerY: 0 }),
  image('frame', { source: 'ui_json.ui_53', x: 84, centerY: 0, width: 68, height: 68 }),
  image('face', { x: 84, centerY: 0, width: 68, height: 68 }),
  label('nameLb', { look: 'body', x: 166, y: 17, width: 250, fit: true }),
  label('note', { look: 'gain', size: 20, x: 166, y: 50, width: 280, fit: true }),
  label('value', { look: 'heading', size: 24, right: 24, width: 170, align: 'right', ...middle }),
);

/** The player's own place, below the ranking. */
class OwnRank extends skinned(View, OwnRankSkin) {
  protected override childrenCreated(): void {
    this.mark.number.look = 'heading';
  }

  /** Shows the player's place. If the player has none, `note` tells why. */
  show({ rank, name, note, value, picture, most }: Ranked): void {
    this.mark.show(rank, rank, most);
    this.frame.visible = picture !== undefined;
    if (picture !== undefined) setHero1(this.face, picture);
    this.nameLb.text = name;
    this.nameLb.y = note ? 17 : 32;
    this.note.text = note;
    this.value.text = value;
  }
}
export const ownRank = part(OwnRank);
