import { pluralText } from '../../modules/locale/pluralText';

/** The number with its noun, as in "2 tricks". */
export const tricksLabel = (count: number): string => `${count} ${pluralText('DQ_LABEL_TRICKS', count)}`;
