import type { Card } from '../../../core/model/Card';
import { prettyPrintList } from '../../../core/utils/LangUtils';

/** The name of a card for screen readers, such as "♥A". */
export const cardName = (card: Card): string => prettyPrintList([card]).trim();
