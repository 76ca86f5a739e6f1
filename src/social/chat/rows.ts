/*
 * Draws the rows of four lists: the world channel, the system channel, the conversations, and the
 * messages of one conversation. Each renderer holds one `Speech` and fills it in `refresh`, going
 * by the kind of the entry or the type of the message. `isOwn` has to be set before the speaker
 * and the content are shown, as both are placed by it. The two private renderers share
 * `showPrivate`, and the link that it writes into a call for help leads to `help`.
 */
import { WarData } from '../../battle/WarData';
import { RecordDefinition } from '../../config/tables/RecordDefinition';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { SceneManager } from '../../core/ui/SceneManager';
import { assign } from '../../engine/assign';
import { label } from '../../engine/kit';
import { escapeMarkup } from '../../engine/markup';
import { skin, skinned } from '../../engine/skin';
import { MiJingData } from '../../modes/realm/MiJingData';
import { RoleData } from '../../player/RoleData';
import { PHRASES } from './LiaoTianCommands';
import {
  type BaseChartInfo,
  type BroadcastInfo,
  Entries,
  LiaoTianData,
  SystemEntries,
  type SystemEntry,
  type WorldEntry,
} from './LiaoTianData';
import { Lines, PrivateLines } from './rules';
import { type Speech, speech } from './Speech';

/**
 * Equals the size that `Speech` has in its own skin. Own messages are placed there from the right
 * edge of 584 pixels, so both have to change together.
 */
const ROW = { width: 584, height: 149 };

const newsOf = (news: BroadcastInfo): string =>
  LiaoTianData.instance.getTxt(RecordDefinition.instance.getRecordVo(news.id), news);

/**
 * Compares as numbers, since an id may be the text '42' in one place and the number 42 in another.
 */
const isOwn = (pid: string | number): boolean => Number(pid) === Number(RoleData.instance.pid);

const LiaoTianRenderSkin = skin('LiaoTianRenderSkin', ROW, speech('speech', ROW));

/** An entry of the world channel. The player's own messages stand on the right. */
export class LiaoTianRender extends skinned(ListRenderer<WorldEntry>, LiaoTianRenderSkin) {
  protected refresh(): void {
    const { speech } = this;
    const [kind, said] = this.data;
    // Set for system entries, too: `showSystem` doesn't reset it, and a row that showed an own
    // message before would keep the bubble on the right.
    speech.isOwn = kind === Entries.player && isOwn(said.sendPid);
    if (kind !== Entries.player) {
      speech.showSystem();
      if (kind === Entries.news) speech.showMarkup(newsOf(said));
      else speech.showText(said);
      return;
    }
    // Own messages take the portrait from `RoleData`, so older ones also show the present portrait
    // when they are drawn again.
    const pictureId = speech.isOwn ? RoleData.instance.pictureId : said.pictureId;
    speech.showSpeaker({ ...said, pictureId }, said.officialId);
    // A phrase comes as a number only: id 2 shows the text `PHRASES` + 2 in the reader's language.
    if (said.type === Lines.emoji) speech.showEmoji(said.id);
    else speech.showText(said.type === Lines.phrase ? getLanguage(PHRASES + said.id) : said.message);
  }
}

const LiaoTianRender3Skin = skin('LiaoTianRender3Skin', ROW, speech('speech', ROW));

/** An entry of the system channel. */
export class LiaoTianRender3 extends skinned(ListRenderer<SystemEntry>, LiaoTianRender3Skin) {
  protected refresh(): void {
    const [kind, said] = this.data;
    this.speech.showSystem();
    if (kind === SystemEntries.news) this.speech.showMarkup(newsOf(said));
    else this.speech.showText(said);
  }
}

function showPrivate(speech: Speech, { type, message, sendPid }: BaseChartInfo): void {
  if (type === PrivateLines.emoji) speech.showEmoji(message);
  else if (type !== PrivateLines.help) speech.showText(message);
  else {
    // The id and the message are escaped because `showMarkup` parses the whole string. The link
    // carries the sender's id, which `help` receives. `showMarkup` swaps the colour #72df37 for
    // the darker #28721a on paper.
    const link = `<a href="event:${escapeMarkup(String(sendPid))}"><u>${getLanguage(1003624 /* 前去相助 */)}</u></a>`;
    // “我在第{0}处秘境遇险了，”
    speech.showMarkup(`${getLanguage(1007759, escapeMarkup(message))} <font color="#72df37">${link}</font>`);
  }
}

/** Begins a fight at the side of a friend who has called for help in the secret realm. */
function help(pid: string): void {
  // A conversation also shows the player's own calls for help, and their link must not start a
  // fight.
  if (isOwn(pid)) return;
  MiJingData.instance.type = 1;
  // `warMode` carries the friend's id in this kind of war. It is set before the scene is shown, so
  // that the scene finds it.
  assign(WarData.instance, { warType: Wars.realm, warMode: Number(pid) });
  SceneManager.instance.showScene(SCENE_ID_WAR);
  LiaoTianData.instance.delUpdate++;
}

const LiaoTianRender1Skin = skin(
  'LiaoTianRender1Skin',
  ROW,
  speech('speech', ROW),
  label('state', { look: 'note', x: 464, y: 4, width: 112, align: 'right' }),
);

/** A conversation in the list, with its last message. */
export class LiaoTianRender1 extends skinned(ListRenderer<BaseChartInfo>, LiaoTianRender1Skin) {
  protected override childrenCreated(): void {
    // Attached once here and not in `refresh`, which would add another listener with each entry
    // that the row shows.
    this.speech.friendLable.on('link', help);
  }

  protected refresh(): void {
    const isHere = LiaoTianData.instance.getFriends(this.data.sendPid);
    // With title 0 no title is drawn. Its middle would be at 584 - 86 = 498, right where `state`
    // stands from 464 to 576.
    this.speech.showSpeaker({ ...this.data, titleId: 0 });
    showPrivate(this.speech, this.data);
    this.state.textId = isHere ? 1003622 /* 在线 */ : 1003623 /* 离线 */;
    this.state.color = isHere ? '#8fe85a' : '#b9a08a';
  }
}

const LiaoTianRender2Skin = skin('LiaoTianRender2Skin', ROW, speech('speech', ROW));

/** A message of a conversation. The player's own messages stand on the right. */
export class LiaoTianRender2 extends skinned(ListRenderer<BaseChartInfo>, LiaoTianRender2Skin) {
  protected override childrenCreated(): void {
    // Text bubbles are at most 492 - 84 = 408 pixels wide. The partner's reach from 92 to 500 and
    // the player's own from 84 to 492, so the two sides can be told apart.
    this.speech.free = 84;
    this.speech.friendLable.on('link', help);
  }

  protected refresh(): void {
    const { speech, data } = this;
    speech.isOwn = isOwn(data.sendPid);
    // The player's own title comes from `RoleData`, the partner's from the message.
    speech.showSpeaker(speech.isOwn ? { ...data, titleId: RoleData.instance.titleId } : data);
    showPrivate(speech, data);
  }
}
