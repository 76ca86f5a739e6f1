/*
 * Offers the books that fit one place of the shown beast and sends the player's choice to the
 * controller. `show` asks `candidates` for a sorted list with the recommended books on top, and
 * `choose` runs when one is picked. The beast and its level come from `MainSkillData` at each of
 * these moments, so the panel stores neither. The parts for drawing a book are exported for other
 * lists of books.
 */
import { UI_ID_MAIN_SKILL } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, SCREEN } from '../../core/ui/style';
import type { Image } from '../../engine/image';
import { button, image, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { PICKER_ROW, Picker, picker } from '../../widgets/bags/Picker';
import { iconOf, tint } from '../../widgets/goods/itemCells';
import { faceOf, skillGain } from './beastArt';
import { MainSkillData } from './MainSkillData';
import { ShengShSkillEvent1 } from './MainSkillEvents';
import type { ShengShSkillVo } from './tables';

const PICTURE = { x: 12, y: 15, width: 84, height: 84 };

/** The parts that all rows about books share. */
export const bookRow = bundle(
  card({}),
  image('slot', { source: 'kit_json.slot', ...PICTURE }),
  image('pic', PICTURE),
  label('nameLb', { look: 'onPaper', x: 110, y: 14, width: 170, fit: true }),
  label('att', { look: 'noteOnPaper', x: 110, y: 48, width: 200, fit: true }),
  label('lb', { look: 'noteOnPaper', x: 110, y: 76, width: 200, fit: true }),
);
/**
 * Names only the parts that `showBook` fills, so any row built with `bookRow` can be passed,
 * whatever else it contains.
 */
type BookRow = { pic: Image } & Record<'nameLb' | 'att' | 'lb', Label>;

/**
 * Sets every part on each call, because a row may have shown another book before.
 */
export function showBook(row: BookRow, book: ShengShSkillVo): void {
  row.pic.source = iconOf(book);
  row.nameLb.text = book.name;
  tint(row.nameLb, book.quality);
  row.att.text = skillGain(book);
  row.lb.text = getLanguage(1004067 /* 需{0}级 */, book.beast_level);
}

/** A book for a place, and whether it is recommended there. */
interface Candidate {
  book: ShengShSkillVo;
  isBest: boolean;
}

/**
 * One box for the frame and the face in it, so that both stay aligned.
 */
const WEARER = { x: 330, y: 44, width: 60, height: 60 };

const MainSkillChooseRenderSkin = skin(
  'MainSkillChooseRenderSkin',
  PICKER_ROW,
  bookRow,
  image('mark', { source: 'kit_json.badgeGreen', x: 284, y: 14, width: 70 }),
  label('markLb', { look: 'count', size: 18, x: 284, y: 16, width: 70, align: 'center', textId: 1004049 /* 推荐 */ }),
  image('frame', { source: 'ui_json.ui_56', ...WEARER }),
  image('wearer', WEARER),
  button('btn', { x: 408, y: 25, width: 132, textId: 1004034 /* 佩戴 */ }),
);

/** A book that the beast can read, and the beast that reads it now. */
export class MainSkillChooseRender extends skinned(ListRenderer<Candidate>, MainSkillChooseRenderSkin) {
  protected refresh(): void {
    const { book, isBest } = this.data;
    const beasts = MainSkillData.instance;
    showBook(this, book);
    // A beast without an entry counts as level 0. The level needed then turns red for books that
    // ask for more.
    const canRead = book.beast_level <= (beasts.levelMap[beasts.beast]?.level ?? 0);
    this.lb.color = canRead ? '#8a6a3a' : '#c8301a';
    this.mark.visible = this.markLb.visible = isBest;
    this.btn.kind = isBest ? 'main' : 'second';
    // The beast that reads this book now, if there is one. Without it the frame and the face are
    // both cleared, or a reused row would keep those of the last book.
    const wearer = beasts.getUseSkill2(book.id);
    this.frame.visible = !!wearer;
    this.wearer.source = wearer ? faceOf(wearer) : undefined;
  }
}

const MainSkillChoosePanelSkin = skin(
  'MainSkillChoosePanelSkin',
  SCREEN,
  picker(() => MainSkillChooseRender, 1004032 /* 选择兽书 */),
);

/**
 * Limits the recommendations, not the list: further books follow without the mark.
 */
const MOST_BOOKS = 3;

/** Lets the player choose a book for a place of the shown beast: `MainSkillChoosePanel.instance.show(place)`. */
export class MainSkillChoosePanel extends skinned(Picker<Candidate>, MainSkillChoosePanelSkin) {
  static get instance(): MainSkillChoosePanel {
    return single(MainSkillChoosePanel);
  }

  protected override lift = 60;
  protected override mostRows = 6;

  /**
   * Builds the list on every opening, as the place, the beast and the books may differ from the
   * last time.
   */
  override show(place: number): void {
    super.show();
    this.fill(this.candidates(place));
  }

  /** All books for the place. The first few stand on top as recommended, if they are better than the present one. */
  private candidates(place: number): Candidate[] {
    const beasts = MainSkillData.instance;
    const { beast } = beasts;
    const { level = 0 } = beasts.levelMap[beast] ?? {};
    // May be missing if the place is empty. It is left out of the list, and serves as the measure
    // for what is better.
    const worn = beasts.getSkill(place, beast);
    // A number, so that the sort below can subtract: 1 for readable books puts them before those
    // with 0.
    const canRead = ({ beast_level }: ShengShSkillVo) => Number(beast_level <= level);
    // `filter` makes a new array, so sorting doesn't disturb `alluseskill`. Readable books come
    // first, then higher value, grade and level; the lower `skill_id` settles ties, which keeps
    // the order steady.
    const books = beasts.alluseskill
      .filter((book) => book.getPlace(beast) === place && book !== worn)
      .sort(
        (a, b) =>
          canRead(b) - canRead(a) ||
          b.value - a.value ||
          b.quality - a.quality ||
          b.level - a.level ||
          a.skill_id - b.skill_id,
      );
    // The list is sorted already, so the first three matches are the strongest. If five readable
    // books beat the present one, three are marked and two stay among the rest. If none does,
    // nothing is marked.
    const best = books.filter((book) => canRead(book) && book.isBetter(worn)).slice(0, MOST_BOOKS);
    return [...best, ...books.filter((book) => !best.includes(book))].map((book) => ({
      book,
      isBest: best.includes(book),
    }));
  }

  /**
   * Books that the beast is too young for stay in the list, so the level has to be checked here:
   * they only raise a message. The event names book and beast but no place, since `getPlace`
   * derives the place from these two.
   */
  protected choose({ book }: Candidate): void {
    const beasts = MainSkillData.instance;
    const skilltype = beasts.beast;
    if (book.beast_level > (beasts.levelMap[skilltype]?.level ?? 0)) ErrorCode.addCode(Codes.beastTooYoung);
    else MvcEventDispatcher.dispatch(UI_ID_MAIN_SKILL, new ShengShSkillEvent1({ skillId: book.id, skilltype }));
  }
}
