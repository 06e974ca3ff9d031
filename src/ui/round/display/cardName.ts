import type { Card } from '../../../core/model/Card';
import { prettyPrintList } from '../../../core/utils/LangUtils';

/** As a screen reader says it, "♥A". */
export const cardName = (card: Card): string => prettyPrintList([card]).trim();
