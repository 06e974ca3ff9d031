import { LanguageTranslations } from '../../modules/locale/LanguageTranslations';
import * as TextUtils from '../../modules/locale/TextUtils';
import type { RefinerData } from '../model/RefinerData';
import type { EstimateReason, EstimateReasonComment } from '../service/trade/EstimateReason';
import type { IsOpenReason, ReplyReasonDescription } from '../service/trade/ReplyEstimate';
import { REPLY_REASONS, type ReplyReason } from '../service/trade/ReplyReason';

/** Explains a bot's bid in the current language. */
export function toStringEstimateReason(reason: EstimateReason): string {
  const text = LanguageTranslations[`HINT_COMMENT_${reason.type}`];
  return 'why' in reason
    ? TextUtils.interpolate(text, { comment: toStringEstimateReasonComment(reason.why) })
    : text;
}

const toStringEstimateReasonComment = (comment: EstimateReasonComment): string =>
  comment.type === 'CHEAT_COMMENT' ? comment.comment : LanguageTranslations[`HINT_COMMENT_${comment.type}`];

export const toStringReplyReason = (reason: ReplyReason): string =>
  reason.type === 'CHEAT_COMMENT' ? reason.comment : LanguageTranslations[REPLY_REASONS[reason.type]];

export const toStringReplyReasonDescription = (description: ReplyReasonDescription | undefined): string =>
  description === undefined ? '' : LanguageTranslations[`HINT_COMMENT_${description}`];

export const toStringIsOpenReason = (reason: IsOpenReason): string =>
  LanguageTranslations[`HINT_COMMENT_${reason}`];

/**
 * Describes how a card did when a bot compared it with others. Returns `undefined` if it wasn't compared.
 * Rejected cards are marked as such, except for the suggested one: if all cards were rejected, the bot still
 * has to play one.
 */
export function toStringRefinerData(data: RefinerData, isSuggested = false): string | undefined {
  if (data.type !== 'APPLIED') return undefined;
  const isGood = isSuggested || data.with.status.type === 'GOOD';
  return isGood ? data.with.print() : `${LanguageTranslations.HINT_REFINE_FILTERED}\n${data.with.print()}`;
}
