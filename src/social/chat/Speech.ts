import { OfficeDefinition, TitleDefinition } from '../../activity/targets/tables';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { UIUtil } from '../../core/util/UIUtil';
import { image, label, richLabel } from '../../engine/kit';
import { parseMarkup } from '../../engine/markup';
import { part, skin, skinned, View } from '../../engine/skin';
import { roleHead } from '../../widgets/heroes/RoleHead1';
import { vipBadge } from '../../widgets/vipBadge';
import type { BaseChartInfo, WorldChartInfo } from './LiaoTianData';

const ROW_WIDTH = 584;
const HEAD_SIZE = 84;
const BUBBLE = { x: 92, y: 34, width: 492, height: 96 };
/** Width and height of the bubble around an emoji. */
const EMOJI_BUBBLE = 136;
const TEXT_MARGIN = { x: 24, y: 6 };
const sizes = [24, 20, 16];
/** Pixels that the VIP badge behind a name takes, and the space before it. */
const [BADGE, BADGE_GAP] = [74, 10];
/** Pixels from the middle of the title to the edge of the row. */
const TITLE_DISTANCE = 86;

/** The number of the first emoji in the sheet of pictures. */
const FIRST_EMOJI = 12;
export const emojiOf = (index: number | string): string => `225_json.225_${FIRST_EMOJI + Number(index)}`;

const SpeechSkin = skin(
  'SpeechSkin',
  { width: ROW_WIDTH, height: 149, touchThrough: true },
  roleHead('friendPic', { y: 30, scaleX: HEAD_SIZE / 100, scaleY: HEAD_SIZE / 100 }),
  label('nameLb', { look: 'note', bold: true, y: 4, height: 26, verticalAlign: 'middle' }),
  image('vip', { y: -5, touchEnabled: false }),
  image('bubble', BUBBLE),
  richLabel('friendLable', { look: 'onPaper', height: BUBBLE.height - 2 * TEXT_MARGIN.y, verticalAlign: 'middle' }),
  image('emoji', { y: 39, width: 104, height: 88, touchEnabled: false }),
);

const [HERO, LEAD, SYSTEM] = [0xff6fc7, 0x0196fa, 0xffcc00];
/** Colours of highlighted parts of news: on the screen, and on paper. */
const [LIT, LIT_ON_PAPER] = ['#72df37', '#28721a'];

/** A message with the portrait and the name of its writer. The player's own messages stand on the right. */
export class Speech extends skinned(View, SpeechSkin) {
  /** Whether this is the player's own message, and how many pixels of the row the bubble leaves free. */
  isOwn = false;
  free = 0;

  /** Shows who has written the message. With `office`, the name of that office stands behind the player's name. */
  showSpeaker({ nickName, pictureId, vip, titleId }: WorldChartInfo | BaseChartInfo, office?: number): void {
    const { name } = office === undefined ? { name: '' } : OfficeDefinition.instance.getVo(office);
    this.friendPic.sex = pictureId;
    this.nameLb.text = name ? `${nickName}【${name}】` : nickName;
    this.nameLb.color = pictureId ? HERO : LEAD;
    this.vip.visible = !Main.is_nak;
    this.vip.source = vipBadge(vip);
    const side = BUBBLE.x + 6;
    const width = this.nameLb.textWidth + BADGE_GAP;
    this.nameLb.x = this.isOwn ? ROW_WIDTH - side - width - (this.vip.visible ? BADGE : 0) : side;
    this.vip.x = this.nameLb.x + width;
    this.friendPic.x = this.isOwn ? ROW_WIDTH - HEAD_SIZE : 0;
    const title = titleId > 0 ? TitleDefinition.instance.getVo(titleId).pic : '';
    const x = this.isOwn ? TITLE_DISTANCE : ROW_WIDTH - TITLE_DISTANCE;
    UIUtil.showMcFlash(this, title, { name: 'title', x, y: 16, scale: 0.84 });
  }

  showSystem(): void {
    this.friendPic.pic.source = 'xitongrole_png';
    this.friendPic.x = 0;
    this.nameLb.text = getLanguage(1003601 /* 系统 */);
    this.nameLb.color = SYSTEM;
    this.nameLb.x = BUBBLE.x + 6;
    this.vip.visible = false;
    UIUtil.showMcFlash(this, '', { name: 'title' });
  }

  /** Shows a text as it was written, without markup. */
  showText(text: string): void {
    this.friendLable.text = text;
    this.showBubble(BUBBLE.width - this.free);
  }
  showMarkup(markup: string): void {
    this.friendLable.runs = parseMarkup(markup).map((run) =>
      run.color === LIT ? { ...run, color: LIT_ON_PAPER } : run,
    );
    this.showBubble(BUBBLE.width - this.free);
  }
  showEmoji(index: number | string): void {
    this.friendLable.text = '';
    this.showBubble(EMOJI_BUBBLE);
    this.emoji.source = emojiOf(index);
    this.emoji.x = this.bubble.x + (EMOJI_BUBBLE - 104) / 2 + (this.isOwn ? -4 : 4);
    this.emoji.visible = true;
  }

  private showBubble(width: number): void {
    this.emoji.visible = false;
    this.bubble.source = `225_json.${this.isOwn ? 'own' : 'bubble'}`;
    this.friendLable.y = BUBBLE.y + TEXT_MARGIN.y;
    this.friendLable.width = width - 2 * TEXT_MARGIN.x + 4;
    // Long texts have smaller letters.
    sizes.some((size) => {
      this.friendLable.size = size;
      return this.friendLable.textHeight <= this.friendLable.height;
    });
    // Short texts have a smaller bubble.
    const wide = Math.min(width, Math.max(EMOJI_BUBBLE, Math.ceil(this.friendLable.textWidth) + 2 * TEXT_MARGIN.x));
    this.bubble.width = wide;
    this.bubble.x = this.isOwn ? ROW_WIDTH - BUBBLE.x - wide : BUBBLE.x;
    this.friendLable.x = this.bubble.x + TEXT_MARGIN.x;
  }
}
export const speech = part(Speech);
