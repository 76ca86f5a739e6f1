/*
 * Shows the hall of fame as plates with figures, the first place on top and the others in pairs
 * below. Opening the panel asks the server for the list, and the hallUpdate signal lays it out
 * from CountryWarData. The plates are reused from one list to the next, so each showing sets all
 * their parts anew. A like travels through CountryWarData.likePid, and a change of the player's
 * remaining likes touches the buttons alone.
 */
import { getRewards } from '../../config/formats/rewards';
import { tuned, tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { amount, atBottom, HEADER, lacquer, SCREEN, TABS, well } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image, label, scroller } from '../../engine/kit';
import { skin, skinned, View } from '../../engine/skin';
import { iconOf } from '../../widgets/goods/itemCells';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { type CountryRankVo, CountryWarData } from './CountryWarData';
import { CountryWarHallEvent, CountryWarLikeEvent } from './CountryWarEvents';

/** Place of a player's name, or of the words for a free place. */
const NAME = { x: 44, y: 169, width: 96, align: 'left' } as const;
/**
 * Has the same four properties as the place of a name, so a plate that changes between the two
 * keeps nothing of the other layout.
 */
const FREE_NAME = { x: 12, y: 181, width: 212, align: 'center' } as const;
const FEET = { x: 116, y: 159 };
/**
 * Size of a whole place, used for the figure's group and for the height of the scrolled content
 * too.
 */
const ENTRY = { width: 250, height: 220 };

/**
 * The plate under the name comes after the figure, so it is drawn over the hero's feet.
 */
const CountryWarHallRenerSkin = skin(
  'CountryWarHallRenerSkin',
  ENTRY,
  image({ source: '248_json.stand', x: 26, y: 138, touchEnabled: false }),
  image('bg', { source: '248_json.nobody', x: 66, y: 40, touchEnabled: false }),
  group('figure', { ...ENTRY, touchEnabled: false, touchChildren: false }),
  well({ x: 0, y: 166, width: 236, height: 54, touchEnabled: false }),
  label('rank', { look: 'count', x: 12, y: 169, width: 30, fit: true }),
  label('nameLb', { look: 'count', ...NAME, fit: true }),
  label('mvp', { look: 'gain', size: 18, x: 12, y: 192, width: 136, fit: true }),
  button('btn', {
    kind: 'plain',
    up: '248_json.like',
    disabled: '248_json.likeOff',
    x: 144,
    y: 163,
    width: 88,
    height: 60,
  }),
);

/** A member of the hall of fame, or a place that is still free. */
export class CountryWarHallRener extends skinned(View, CountryWarHallRenerSkin) {
  /**
   * Unset until the first show. The tap and setBtn read it later, so a reused plate acts for the
   * member it shows at that moment.
   */
  row?: CountryRankVo;

  protected override childrenCreated(): void {
    // The number of likes stands beside the heart, not on it.
    this.btn.caption.pin({ left: 36, right: 10, bottom: 0 });
    // The event carries no data, so the player's id has to be in CountryWarData before the event
    // is sent.
    this.btn.on(TAP, () => {
      CountryWarData.instance.likePid = Number(this.row?.pid);
      MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarLikeEvent());
    });
  }

  /**
   * A pid that is missing, 0 or "0" marks a free place, which gets the waiting words and no
   * button.
   */
  show(row: CountryRankVo): void {
    this.row = row;
    const { pid, countryId, name, mvp, picture = 0 } = row;
    const isThere = !!Number(pid);
    // Despite its name this label shows the country: id 12 gives "S12", and no id gives an empty
    // text.
    this.rank.text = countryId ? `S${countryId}` : '';
    assign(this.nameLb, isThere ? NAME : FREE_NAME, { text: isThere ? name : getLanguage(1006570 /* 虚位以待 */) });
    this.mvp.text = `MVP：${getLanguage(1006526 /* {0}次 */, mvp ?? 0)}`;
    this.mvp.visible = this.btn.visible = isThere;
    this.bg.visible = !isThere;
    // A free place passes an empty clip name, so there may be no figure to mirror.
    const figure = UIUtil.showMc(this.figure, isThere ? getMovieClipStr(picture) : '', { name: 'hero', ...FEET });
    figure?.scale.set(-1, 1);
    this.setBtn();
  }

  /**
   * Two different counts meet here: the caption is the likes this member has received, while the
   * button depends on the likes the player has left.
   */
  setBtn(): void {
    this.btn.text = this.row?.like;
    this.btn.enabled = CountryWarData.instance.like > 0;
  }
}

const line = { look: 'note', y: 0, height: 52, verticalAlign: 'middle', width: 280, fit: true } as const;

/**
 * The heading's plate ends at HEADER + 66, and the scroller starts 10 pixels below it.
 */
const CountryWarHallSkin = skin(
  'CountryWarHallSkin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 6, height: 60 },
    label('title', { look: 'heading', x: 20, y: 12, textId: 1006547 /* 名人堂 */ }),
    label('btn', { look: 'note', right: 150, y: 19, textId: 1006550 /* 点赞一次可得 */ }),
    amount('copper', { right: 14, y: 14, width: 120, iconName: 'copperPic' }),
  ),
  scroller(
    'bar',
    { x: 24, top: HEADER + 76, width: 592, bottom: TABS + 64, horizontal: false },
    // The room above is for the hat of the first place.
    group('hall', { y: 36, width: 592 }),
  ),
  atBottom(
    TABS + 58,
    lacquer(
      { y: 0, height: 52 },
      label('ownBest', { ...line, x: 20 }),
      label('ownPlace', { ...line, right: 20, align: 'right' }),
    ),
  ),
);

/** The hall of fame: the players who were the best of a match most often. Liking one of them brings a reward. */
export class CountryWarHall extends skinned(UIPanel, CountryWarHallSkin) {
  /** The places that were shown so far. They are kept and used again. */
  private readonly entries: CountryWarHallRener[] = [];

  /**
   * Of the rewards for a like, the first one alone is shown. The like signal has its own handler,
   * so using up a like doesn't build the figures again.
   */
  protected override childrenCreated(): void {
    super.childrenCreated();
    const war = CountryWarData.instance;
    const [pay] = getRewards(tunedText(Tuning.fameLikePay));
    this.copper.text = AutoUtil.getNumberStr(pay.num);
    this.copperPic.source = iconOf(pay);
    this.display(war, ['hallUpdate'], this.refresh);
    this.watch(war, ['like'], () => {
      for (const entry of this.entries) entry.setBtn();
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarHallEvent());
  }

  private refresh(): void {
    const { hallList, myMvp, myRank } = CountryWarData.instance;
    // A rank of 0 counts as unranked. Both lines at the bottom follow this choice: a ranked player
    // reads the own place, others how many places the hall has.
    const isRanked = myRank > 0 && myRank <= tuned(Tuning.fameRanks);
    this.ownBest.text = getLanguage(isRanked ? 1006571 /* 我的最佳 {0}… */ : 1006548 /* 我的最佳 {0}… */, myMvp);
    // “我的排名 第{0}名” “前{0}名可入名人堂”
    this.ownPlace.text = isRanked ? getLanguage(1006549, myRank) : getLanguage(1006574, tuned(Tuning.famePlaces));
    // Plates beyond the new list leave the screen but stay in entries. After 7 members and then 5,
    // those at index 5 and 6 are taken off and wait for a longer list.
    for (const entry of this.entries.slice(hallList.length)) entry.removeFromParent();
    for (const [place, row] of hallList.entries()) {
      this.entries[place] ??= new CountryWarHallRener();
      // Plates have to cover the figures of the next row.
      const entry = this.hall.addChildAt(this.entries[place], 0);
      // Odd places stand on the left and even ones on the right, below the first.
      entry.x = place === 0 ? 180 : place % 2 ? 30 : 336;
      // Places 1 and 2 get 236 * 1 - 60 = 176, places 3 and 4 get 236 * 2 - 60 = 412. With a
      // height of 220, that leaves 16 pixels between rows.
      entry.y = place === 0 ? 0 : 236 * Math.ceil(place / 2) - 60;
      entry.show(row);
      // Grows with each place, so the last one decides how far the hall scrolls: five places give
      // 412 + 220 = 632.
      this.hall.height = entry.y + ENTRY.height;
    }
  }
}
