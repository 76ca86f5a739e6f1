/*
 * Shows a hero's present and next stage, the price of the step and the talent ahead, and asks for
 * the advance. A refresh reads the tables to find out whether a next stage is open, whether the
 * item suffices and whether another hero must be used up. The card cell, the button and the tap
 * handler then rely on these results. The hero to use up is kept in RoleData and not in the panel,
 * so a pick made in the chooser comes back through the listener on that field.
 */
import { getAttributesList } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { ItemDefinition, ItemVo } from '../../config/tables/ItemDefinition';
import { tellFeatures } from '../../core/feature';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, redDot } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { Alert } from '../../widgets/dialogs/Alert';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { frameOf } from '../../widgets/goods/itemCells';
import { ChooseRolePanel } from '../../widgets/heroes/ChooseRolePanel';
import { costCell, showCost } from '../../widgets/heroes/growth';
import { gainsText } from '../../widgets/heroes/heroTexts';
import { RoleData } from '../RoleData';
import { RoleAdvancedEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { LEFT, PANEL, setVisible, stepSheet, TrainingPanel } from './TrainingPanel';
import { AvancedConsumeDefinition, AvancedDefinition, TalentDefinition } from './tables';

/**
 * For pictures laid over the add button: they take no touches, so that a tap on them reaches the
 * button.
 */
const quiet = { touchEnabled: false };
const PRICE_Y = 198;
/**
 * The add button and the chosen hero's picture share this square. The sign of 40 pixels sits in
 * its middle: 12 + 40 + 12 = 64.
 */
const CARD = { x: 222, y: PRICE_Y, width: 64, height: 64 };

const RoleAdvancedPanelSkin = skin(
  'RoleAdvancedPanelSkin',
  PANEL,
  stepSheet(54, 43, 3),
  bandTitle('note', { ground: 'talentGround', x: LEFT, width: 584, y: 150 }),
  group(
    'growth',
    PANEL,
    costCell('itemBg', 'meteral', 'count', { x: LEFT, y: PRICE_Y, countAt: { x: 72, y: 32, width: 120 } }),
    // “突破材料”
    label('note2', { look: 'noteOnPaper', x: 100, y: PRICE_Y + 2, width: 120, fit: true, textId: 1001105 }),
    group(
      'cardGroup',
      PANEL,
      image('addBtn', CARD),
      image('cardSign', { source: 'kit_json.add', x: CARD.x + 12, y: CARD.y + 12, width: 40, height: 40, ...quiet }),
      image('addPic', { ...CARD, ...quiet }),
      // “英雄卡”
      label('note3', { look: 'noteOnPaper', x: CARD.x + 72, y: PRICE_Y + 18, width: 130, fit: true, textId: 1001106 }),
    ),
    button('btn', { x: 440, y: PRICE_Y - 2, width: 172, textId: 1001102 /* 突破 */ }, redDot('btnNote')),
  ),
  label('noteMax', { look: 'noteOnPaper', left: 32, right: 32, y: PRICE_Y + 18, align: 'center' }),
);

/**
 * Advances of a hero. Each adds a share of the hero's first values. Some open a talent, and higher ones use up another
 * hero.
 */
export class RoleAdvancedPanel extends skinned(TrainingPanel, RoleAdvancedPanelSkin) {
  /**
   * Set by each refresh, before the card is chosen, because showCard and advance read it.
   */
  private enough = false;
  private needsCard = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Picking a hero writes only to RoleData. This listener is what redraws the cell and the
    // button afterwards.
    this.hear(RoleData.instance, ['consumeVo'], (card) => this.showCard(card));
    this.btn.on(TAP, this.advance, this);
    this.addBtn.on(TAP, this.pickCard, this);
    this.meteral.on(TAP, () => {
      const { guide, name } = ItemDefinition.instance.getVo(Items.advancePill);
      GetFromPanel.instance.show(guide, name);
    });
  }

  protected refresh(hero: HeroVo, isSame: boolean): void {
    const { stages, quality, levelup_id, job } = hero;
    const role = RoleData.instance;
    const gains = Object.entries(getAttributesList(AvancedDefinition.instance.getVo(levelup_id).effect));
    // There is no row beyond the highest stage. Then nothing is open, and the note at the bottom
    // takes the place of the price.
    const next = AvancedConsumeDefinition.instance.find(stages + 1, quality);
    const isOpen = !!next && next.lord_level <= role.level;
    // “{0}阶”
    this.step.show(getLanguage(1001130, stages), isOpen ? getLanguage(1001130, stages + 1) : undefined);
    // The table holds the gain of one stage. A gain of 10.5 at stage 3 gives 31.5 and is shown as
    // 31.
    this.showNow(
      gains.map(([key, gain]) => [key, Math.floor(gain * stages)]),
      isSame,
    );
    // The added stage is rounded down by itself: with the same 10.5 this shows 31 + 10 = 41.
    if (isOpen) this.showNext(gains.map(([key, gain]) => [key, Math.floor(gain * stages) + Math.floor(gain)]));
    const [item] = getRewards(next?.consume);
    // Without an item in the price, showCost isn't called and the step counts as not affordable.
    this.enough = item instanceof ItemVo && showCost(item, [this.itemBg, this.meteral, this.count], true);
    this.needsCard = isOpen && next.consume_card > 0;
    // Must come after both flags are set, as it ends in showCard, which decides from them whether
    // the button refuses.
    this.chooseCard(hero, isSame);
    const talent = TalentDefinition.instance.getNextVo(stages, job, quality);
    setVisible(!!talent, this.talentGround);
    // “{0}阶天赋：”
    this.note.text = talent && getLanguage(1001107, talent.stage_level) + talent.name + gainsText(talent.effect);
    setVisible(isOpen, this.growth);
    setVisible(!isOpen, this.noteMax);
    // “主公达到{0}级后可以继续突破” “已突破到最高阶”
    this.noteMax.text = next?.lord_level ? getLanguage(1001176, next.lord_level) : getLanguage(1001132);
  }

  noteChange(): void {
    this.btnNote.visible = this.has('canAdvanced');
  }

  /** Chooses the hero to use up: the first in the list, or the one whom the player has picked for this hero before. */
  private chooseCard({ eat_quality }: HeroVo, isSame: boolean): void {
    const role = RoleData.instance;
    // When no hero is needed the list is empty, which also clears a choice left over from another
    // hero.
    const cards = this.needsCard ? role.getQualityHeros(eat_quality) : [];
    // A pick survives a refresh only for the same hero and only while it is still in the list. It
    // is compared by id, so a renewed object for the same hero still matches.
    const picked = isSame && cards.find(({ id }) => id === role.consumeVo?.id);
    role.consumeVo = picked || cards[0];
    this.cardGroup.visible = this.needsCard;
    // Called even if the choice stays the same, because the material may have changed and the
    // button depends on both.
    this.showCard(role.consumeVo);
  }

  private pickCard(): void {
    if (!this.hero) return;
    const role = RoleData.instance;
    ChooseRolePanel.instance.show({
      heroes: role.getQualityHeros(this.hero.eat_quality),
      // Looks the hero up again by id and leaves the drawing to the listener on consumeVo.
      choose: ({ id }) => {
        role.consumeVo = role.getHero(id);
      },
    });
  }

  private showCard(card: HeroVo | undefined): void {
    this.addBtn.source = card ? frameOf(card.quality) : 'ui_json.ui_50';
    this.addPic.source = card && `${card.pic}_png`;
    setVisible(!!card, this.addPic);
    setVisible(!card, this.cardSign);
    // The same two conditions are checked again in advance, which tells the player what is
    // lacking. Keep them in step.
    this.btn.refuses = !this.enough || (this.needsCard && !card);
  }

  private advance(): void {
    tellFeatures('guideStep', Guides.breakthrough, 2);
    const { hero } = this;
    // A hero is passed on only if this stage demands one. Otherwise the request carries 0 as
    // consumeId.
    const card = this.needsCard ? RoleData.instance.consumeVo : undefined;
    if (!hero) return;
    // Material comes first: a player who lacks both the item and the hero is told of the item.
    if (!this.enough) ErrorCode.addCode(Codes.noMaterial);
    else if (this.needsCard && !card) ErrorCode.addCode(Codes.noCard);
    else {
      // The event is made before the question: when the player answers, the window may show another hero.
      const event = new RoleAdvancedEvent({ id: hero.id, consumeId: card?.id ?? 0 });
      // Only an advance that uses up a hero needs a confirmation. Others are asked for at once.
      if (card) Alert.instance.show(getLanguage(1001171 /* 突破会用掉选好的… */), () => this.ask(event));
      else this.ask(event);
    }
  }
}
