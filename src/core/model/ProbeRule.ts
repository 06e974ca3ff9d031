import type { TextKey } from '../../modules/locale/LanguageTranslations';

type RuleOf<Key> = Key extends `HINT_RULE_${infer Rule}` ? Rule : never;

/** A rule of thumb that speaks for a card; its text is for the player. */
export type ProbeRule = RuleOf<TextKey>;
