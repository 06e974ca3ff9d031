import type { TextKey } from '../../modules/locale/LanguageTranslations';

type RuleOf<Key> = Key extends `HINT_RULE_${infer Rule}` ? Rule : never;

/** A rule of thumb by which a bot prefers a card. Each has a text (`HINT_RULE_…`) that the hint shows. */
export type ProbeRule = RuleOf<TextKey>;
