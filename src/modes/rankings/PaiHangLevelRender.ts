/*
 * Draws the players of a ranking, the first as a large figure and the others as rows. Both
 * renderers take a pair of ranking number and player, because the number decides how `deedOf`
 * words the score and whether `nameOf` puts the server in front of the name. The own row is
 * recognised by the pid in RoleData.
 */
import { OfficeDefinition } from '../../activity/targets/tables';
import { Main } from '../../core/startup/Main';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, well } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import type { Image } from '../../engine/image';
import { group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BattleDefinition } from '../../mainscene/campaign/tables';
import { RoleData } from '../../player/RoleData';
import { showPlayer } from '../../widgets/heroes/figure';
import { rankMark } from '../../widgets/ranks/RankRow';
import { vipBadge } from '../../widgets/vipBadge';
import { ArenaStepDefinition } from '../arena/tables';
import type { BillVo } from './PaiHangData';
import { Rankings } from './rules';

const FIRST_VALUE = 1003515 /* 战力 */;

/** Writes a player's score. */
function deedOf({ value, ext }: BillVo, board: number): string {
  // Written this way round, the test also catches undefined and NaN, which `value <= 0` would let
  // through.
  if (!(value > 0)) return '';
  // Captions lie in a row by ranking number: 1 takes text 1003515 and 2 takes 1003516. Pets take
  // the ninth, 1003523, whatever their own number is.
  const name = getLanguage(FIRST_VALUE + (board === Rankings.pets ? 9 : board) - 1);
  if (board === Rankings.office) return `${name} ${OfficeDefinition.instance.find(value)?.name ?? ''}`;
  if (board === Rankings.ladder) {
    return `${name} ${ArenaStepDefinition.instance.getVo(value)?.name} ${ext}${getLanguage(1003526 /* 星 */)}`;
  }
  // A campaign score is the id of a stage, whose name replaces the caption. If the table has no
  // such stage, the score is written as a number like the rest.
  const stage = board === Rankings.campaign ? BattleDefinition.instance.getVo(value) : undefined;
  return stage ? `${stage.name} ${stage.subtitle}` : `${name} ${AutoUtil.getNumberStr(value)}`;
}
const nameOf = ({ name, sid }: BillVo, board: number): string => (board === Rankings.ladder ? `S${sid} ${name}` : name);

function showVip(vip: Image, level: number): void {
  vip.visible = level > 0 && !Main.is_nak;
  vip.source = vipBadge(level);
}

export type Billed = [board: number, player: BillVo];

const PaiHangLevelRenderSkin = skin(
  'PaiHangLevelRenderSkin',
  { width: 584, height: 62, touchChildren: false },
  card('ground'),
  rankMark('mark', { x: 4, y: 0 }),
  label('nameLb', { look: 'onPaper', x: 76, y: 14, width: 190, fit: true }),
  image('vip', { y: 8 }),
  label('lv', { look: 'onPaper', x: 344, y: 14, width: 226, align: 'right', fit: true }),
);

/** A player in a ranking, after the first one. */
export class PaiHangLevelRender extends skinned(ListRenderer<Billed>, PaiHangLevelRenderSkin) {
  protected refresh(): void {
    const [board, player] = this.data;
    // A pid may be a number or a string, so both sides are converted before they are compared.
    const isOwn = Number(player.pid) === Number(RoleData.instance.pid);
    this.ground.source = isOwn ? cards.chosen : cards.open;
    this.mark.show(player.rank);
    this.nameLb.text = nameOf(player, board);
    showVip(this.vip, player.vipLv);
    // Needs the new name in the label first, since the badge follows its measured width: a name of
    // 100 puts it at 76 + 100 + 6 = 182.
    this.vip.x = this.nameLb.x + this.nameLb.textWidth + 6;
    this.lv.text = deedOf(player, board);
  }
}

const FEET = { x: 180, y: 322 };

const PaiHangLevelRender1Skin = skin(
  'PaiHangLevelRender1Skin',
  { width: 360, height: 392, touchChildren: false },
  group('figure', { width: 360, height: 340 }),
  well({ x: -20, y: 346, width: 400, height: 44 }),
  image('vip', { x: -16, y: 346 }),
  label('nameLb', { look: 'value', x: 62, y: 353, width: 144, fit: true }),
  label('lv', { look: 'heading', size: 20, x: 212, y: 356, width: 154, align: 'right', fit: true }),
  label('nobody', { look: 'note', x: 0, y: 355, width: 360, align: 'center', textId: 1003530 /* 虚位以待 */ }),
);

/** The first player of a ranking as a large figure. If there is none, the place stays empty. */
export class PaiHangLevelRender1 extends skinned(ListRenderer<Billed | undefined>, PaiHangLevelRender1Skin) {
  protected override isPlace = true;

  protected refresh(): void {
    // An empty place has no pair at all, and the fallback leaves both names undefined.
    const [board, player] = this.data ?? [];
    this.nobody.visible = !player;
    const parts = [this.nameLb, this.lv, this.vip, this.figure];
    // This runs before the early return, so a cell that loses its player hides the old name,
    // score, badge and figure.
    for (const part of parts) part.visible = player !== undefined;
    if (!player || !board) return;
    this.nameLb.text = nameOf(player, board);
    this.lv.text = deedOf(player, board);
    showVip(this.vip, player.vipLv);
    showPlayer(this.figure, player, { ...FEET, room: 286, scale: 1.7, looksRight: false });
  }
}
