import type { Texts } from '../Language';

/** Texts of hints: what a bot would do in the user's place, and why. */
export const hintTexts = {
  // Reasons for a bid
  HINT_COMMENT_FORCED: { en: 'Forced', ru: 'Обязательно' },
  HINT_COMMENT_OUTBID: { en: 'Outbid', ru: 'Ставка перебита' },
  HINT_COMMENT_CHEAT: { en: 'Cheat\n${comment}', ru: 'Шулер\n${comment}' },
  HINT_COMMENT_STRONG: { en: '${comment}', ru: '${comment}' },
  HINT_COMMENT_MISERE: { en: 'Misère', ru: 'Мизер' },
  HINT_COMMENT_PASS_YES: { en: 'All-pass agreed: ${comment}', ru: 'За распасы: ${comment}' },
  HINT_COMMENT_PASS_NOT: { en: 'Against all-pass ${comment}', ru: 'Против распасов: ${comment}' },
  HINT_COMMENT_DEFAULT: { en: 'Default calculation', ru: 'Стандартный расчёт' },

  // Details of the reason for a bid, inserted for ${comment}
  HINT_COMMENT_CHEAT_ESTIMATED_CLEAN_MISERE: { en: 'Estimated clean misère', ru: 'Чистый мизер' },
  HINT_COMMENT_VERY_STRONG_HAND: {
    en: 'Very strong hand - 10 with NT or self move first',
    ru: 'Очень сильная рука, 10 БК или свой первый ход',
  },
  HINT_COMMENT_STRONG_HAND: { en: 'Strong hand', ru: 'Сильная сдача' },
  HINT_COMMENT_AVERAGE_STRONG_HAND: { en: 'Average strong hand', ru: 'Средняя сильная сдача' },
  HINT_COMMENT_OKAY_STRONG_HAND: { en: 'Hand suitable for trade', ru: 'Сдача подходит для торговли' },
  HINT_COMMENT_ALL_PASS_GOOD: { en: 'Good hand to play all-pass', ru: 'Сдача подходит для распасов' },
  HINT_COMMENT_DUMMY_PASS: { en: 'Dummy always passes', ru: 'Болван всегда пасует' },
  HINT_COMMENT_ALL_PASS_BAD: { en: 'Pass not wanted strongly', ru: 'Распасы категорически не нужны' },
  HINT_COMMENT_ALL_PASS_BAD_OKAY_HAND: {
    en: 'Pass not wanted and hand is okay to play',
    ru: 'Распасы не нужны, сдача подходит для игры',
  },
  HINT_COMMENT_ALL_PASS_BAD_EXPENSIVE: {
    en: 'Pass round not wanted - high multiplier',
    ru: 'Распасы не нужны, высокий коэффициент',
  },
  HINT_COMMENT_ALL_PASS_BAD_COSTLIER: {
    en: 'Pass round would cost more than a game',
    ru: 'Распасы обойдутся дороже игры',
  },

  // Reasons for a defender's reply to the contract
  HINT_COMMENT_FORCED_NO_DESCRIPTION: { en: 'Forced by rules', ru: 'Обязательно по правилам' },
  HINT_COMMENT_FORCED_HALFWHIST_TO_PASS: {
    en: 'Halfwhist always turn to pass if beaten',
    ru: 'Полвиста превращается в пас если перебит',
  },
  HINT_COMMENT_FORCED_MISERE_WHISTED: { en: 'Misère must be whisted', ru: 'Мизер вистуется' },
  HINT_COMMENT_FORCED_STALINGRAD_WHISTED: { en: 'Stalingrad must be whisted', ru: 'Сталинград вистуется' },
  HINT_COMMENT_FORCED_PASS_TO_HALFWHIST_2_PLAYERS: {
    en: 'Switched from pass to halfwhist for 2 players',
    ru: 'Переключено с пас на полвиста для двух игроков',
  },
  HINT_COMMENT_FORCED_DUMMY_PASS: { en: 'Dummy always passes', ru: 'Болван всегда пасует' },
  HINT_COMMENT_FORCED_CHECK_10: { en: 'Check 10 mandatory', ru: 'Десятерная проверяется' },
  HINT_COMMENT_PASS_PREV_WHISTED: { en: 'Pass, previous whisted', ru: 'Пас, предыдущий вистует' },
  HINT_COMMENT_GOOD_PREV_WHIST: {
    en: 'Good hand, previous whisted',
    ru: 'Хорошая сдача, предыдущий вистует',
  },
  HINT_COMMENT_BAD_PREV_WHIST: { en: 'Bad hand, previous whisted', ru: 'Плохая сдача, предыдущий вистует' },
  HINT_COMMENT_GOOD_PREV_HALFWHIST: {
    en: 'Good hand, previous halfwhist',
    ru: 'Хорошая сдача, предыдущий полвиста',
  },
  HINT_COMMENT_BAD_PREV_HALFWHIST: {
    en: 'Bad hand, previous halfwhist',
    ru: 'Плохая сдача, предыдущий полвиста',
  },
  HINT_COMMENT_GOOD_PREV_PASS: { en: 'Good hand, previous passed', ru: 'Хорошая сдача, предыдущий пасует' },
  HINT_COMMENT_BAD_PREV_PASS: { en: 'Bad hand, previous passed', ru: 'Плохая сдача, предыдущий пасует' },
  HINT_COMMENT_GOOD_DEFAULT: { en: 'Good hand, default', ru: 'Хорошая сдача' },
  HINT_COMMENT_BAD_DEFAULT: { en: 'Bad hand, default', ru: 'Плохая сдача' },

  // Details, shown below the reason for a defender's reply
  HINT_COMMENT_PREFER_WHIST_SPECIAL: {
    en: "Have trump Ace or empty suit and any other minor trump or trump suit weight is high; player not first to move; whist is a must if other hand didn't whist yet",
    ru: 'В сдаче есть Туз или пустая масть и младший козырь либо вес козырной масти высокий, первый ход за вистующим - второй защитник должен вистовать если предыдущий не вистовал',
  },
  HINT_COMMENT_PREFER_WHIST_HIGH_TRUMP: { en: 'High trump weight', ru: 'Высокий вес козыря' },
  HINT_COMMENT_PREFER_PASS_GENTLEMEN: {
    en: 'Prefer pass on first hand if gentlemen whist',
    ru: 'Предпочтителен пас на первой руке при джентльменском висте.',
  },
  HINT_COMMENT_PREFER_WHIST_2_PLAYERS: {
    en: 'Prefer whist for 2 players',
    ru: 'Предпочтителен вист для двух игроков',
  },

  // Reasons for playing a whist open or closed
  HINT_COMMENT_FORCED_2_PLAYERS: {
    en: 'Always open for two players',
    ru: 'Всегда в открытую для двух игроков',
  },
  HINT_COMMENT_CLOSED_NON_TRUMP_EMPTY: {
    en: 'Set closed if non-trump suit is empty, gentlemen whist and has trump',
    ru: 'Взакрытую если некозырная масть пустая, джентльменский вист и есть козырь',
  },
  HINT_COMMENT_HAVE_HOLE: { en: 'Have potential hole', ru: 'Есть потенциальная дыра' },
  HINT_COMMENT_HAVE_MANY_TRUMPS: { en: 'Have many trumps', ru: 'Есть много козырей' },
  HINT_COMMENT_FORCED_RULES: { en: 'Forced by rules', ru: 'Обязательно по правилам' },

  // Comments on a possible distribution of the hidden cards
  HINT_COMMENT_ALL_CARDS_DEDUCED: { en: 'All cards deduced', ru: 'Все карты вычислены' },
  HINT_COMMENT_CLOSED: {
    en: 'Computing against target player ${vsPlayer}',
    ru: 'Подбор ведется против игрока ${vsPlayer}',
  },
  HINT_COMMENT_OPEN_PLAYER_KNOWS_ALL: { en: 'Player knows all cards', ru: 'Играющий знает все карты' },
  HINT_COMMENT_OPEN_WHIST_KNOWS_ALL: { en: 'Defender knows all cards', ru: 'Защитник знает все карты' },

  // Rules of thumb by which a card was chosen
  HINT_RULE_ANY_CARD: { en: 'Any card will do', ru: 'Подойдёт любая карта' },
  HINT_RULE_ONLY_CARD: { en: 'No other card may be played', ru: 'Другой картой ходить нельзя' },
  HINT_RULE_FOLLOW_LOW: { en: 'The lowest card in suit', ru: 'Младшая карта в масть' },
  HINT_RULE_FOLLOW_HIGH: { en: 'The highest card in suit', ru: 'Старшая карта в масть' },
  HINT_RULE_LOWEST_TRUMP: { en: 'The lowest trump', ru: 'Младший козырь' },
  HINT_RULE_TAKE_CHEAPLY: {
    en: 'The lowest card that takes the trick, or else the lowest of all',
    ru: 'Младшая карта, которая берёт взятку, иначе самая младшая',
  },
  HINT_RULE_DISCARD_LOW: { en: 'Discard a low card', ru: 'Сбросить младшую карту' },
  HINT_RULE_LEAD_LOW: {
    en: 'A low card, as the declarer plays next',
    ru: 'Младшая карта: следующим ходит играющий',
  },
  HINT_RULE_LEAD_HIGH: {
    en: 'A high card, as a defender plays next',
    ru: 'Старшая карта: следующим ходит защитник',
  },
  HINT_RULE_DRAW_TRUMPS: { en: 'Draw the trumps from the top', ru: 'Выбить козыри, начиная со старшего' },
  HINT_RULE_TOP_CARD: { en: 'The highest card left of its suit', ru: 'Старшая из оставшихся карт масти' },
  HINT_RULE_SINGLETON: { en: 'The only card of its suit', ru: 'Единственная карта масти' },
  HINT_RULE_COVERED_ACE: { en: 'An Ace with its King', ru: 'Туз, прикрытый королём' },
  HINT_RULE_DROP_WORST: { en: 'Get rid of the most dangerous card', ru: 'Сбросить самую опасную карту' },
  HINT_RULE_CLOSE_HOLE: { en: 'Close a hole', ru: 'Закрыть дыру' },
  HINT_RULE_CLEAN_SUIT: { en: 'This suit takes no trick', ru: 'Эта масть не берёт взяток' },
  HINT_RULE_BEST_SUIT: { en: 'This suit takes the fewest tricks', ru: 'Эта масть берёт меньше всего взяток' },
  HINT_RULE_DUCK_HIGH: {
    en: 'The highest card that does not take the trick',
    ru: 'Старшая карта, которая не берёт взятку',
  },
  HINT_RULE_TAKE_HIGH: {
    en: 'The trick cannot be avoided: take it with the highest card',
    ru: 'Взятки не избежать: взять старшей картой',
  },
  HINT_RULE_GIVE_AWAY: { en: 'Leave the trick to others', ru: 'Отдать взятку' },
  HINT_RULE_HIGH_OF_PAIR: { en: 'The higher of two cards of a suit', ru: 'Старшая из двух карт масти' },
  HINT_RULE_SAFE_HIGH: { en: 'A high card of a safe suit', ru: 'Старшая карта безопасной масти' },
  HINT_RULE_SAFE_LOW: { en: 'A low card of a safe suit', ru: 'Младшая карта безопасной масти' },
  HINT_RULE_FORECAST: {
    en: 'Brings the fewest tricks when played out',
    ru: 'Даёт меньше всего взяток при проверке',
  },

  // How the advised card was found
  HINT_PROVIDER_DEFAULT: { en: 'Computed result', ru: 'Расчётный результат' },
  HINT_PROVIDER_PROBE_EXPLICIT: {
    en: 'Probe has explicit move',
    ru: 'Подбор содержит обязательный результат',
  },
  HINT_PROVIDER_TOO_LONG: {
    en: 'Calculation took too long, falling back to probe',
    ru: 'Расчёт занял много времени, используется подбор',
  },
  HINT_PROVIDER_NO_RESULT: {
    en: 'Calculation provided no result, falling back to probe',
    ru: 'Расчёт не удался, используется подбор',
  },
  HINT_PROVIDER_NO_RESULT_PROBE_FAILED: {
    en: 'Calculation provided no result, probe failed',
    ru: 'Расчёт не удался, подбор не удался',
  },

  // Titles of the hint window
  HINT_LOG_HEADER_TRADE: { en: 'Contract computation', ru: 'Расчёт контракта' },
  HINT_LOG_HEADER_DROP: { en: 'Drop computation', ru: 'Расчёт сноса' },
  HINT_LOG_HEADER_REPLY: { en: 'Reply computation', ru: 'Расчёт ответа' },
  HINT_LOG_HEADER_PHASE: { en: 'Game type computation', ru: 'Расчёт типа игры' },
  HINT_LOG_HEADER_MOVE: { en: 'Turn computation', ru: 'Расчёт хода' },
  HINT_LOG_HEADER_OFFER: { en: 'Offer computation', ru: 'Расчёт предложения' },

  // Lists and other details in the hint window
  HINT_PROBE_LIST_LABEL: { en: 'STEP 1: PROBE', ru: 'ШАГ 1: ПОДБОР' },
  HINT_PROBE_LIST_INFO: { en: 'Deduce possible move', ru: 'Подбор подходящего хода' },
  HINT_EVALUATION_LIST_LABEL: { en: 'STEP 2: EVALUATION', ru: 'ШАГ 2: РАСЧЁТ' },
  HINT_EVALUATION_LIST_INFO: {
    en: 'Gather possible deals and compute solution',
    ru: 'Подбор возможных раскладов и расчёт решения',
  },
  HINT_REFINE_LIST_LABEL: { en: 'STEP 3: REFINE', ru: 'ШАГ 3: УТОЧНЕНИЕ' },
  HINT_REFINE_LIST_INFO: {
    en: 'Applying computed solutions to possible deals\ncontracts - min/max - average/median',
    ru: 'Применение полученных решений к возможным раскладам\nконтракты - мин/макс - среднее/медиана',
  },
  HINT_REFINE_FILTERED: { en: 'Turned down', ru: 'Отклонено' },
  HINT_DROP_FULL_LIST_LABEL: { en: 'DROP FULL LIST', ru: 'ПОЛНЫЙ СПИСОК СНОСА' },
  HINT_DROP_FULL_LIST_INFO: {
    en: 'Gives drop cards with relative drop weight',
    ru: 'Карты сноса с относительным весом',
  },
  HINT_DROP_FILTERED_LIST_LABEL: { en: 'DROP FILTERED LIST', ru: 'СНОС ПОСЛЕ ФИЛЬТРА' },
  HINT_DROP_FILTERED_LIST_INFO: {
    en: 'Gives filtered list of the most suitable drop',
    ru: 'Список наиболее подходящих карт сноса',
  },
  HINT_DROP_WEIGHT: { en: 'WEIGHT ${weight}', ru: 'ВЕС ${weight}' },

  HINT_BID_WORTH: { en: 'The hand is worth ${bid}', ru: 'Рука тянет на ${bid}' },
  HINT_AVERAGE_TRICKS: { en: 'Tricks on average: ${tricks}', ru: 'Взяток в среднем: ${tricks}' },
  HINT_OFFER_TRICKS: {
    en: 'Tricks offered: ${offer}, expected: ${expected}',
    ru: 'Взяток предложено: ${offer}, ожидается: ${expected}',
  },

  // Shown if a hint has no bid or card to advise
  HINT_GIVE_UP: { en: 'Give up', ru: 'Без трёх' },
  HINT_NOT_APPLICABLE: { en: '--', ru: '--' },
  HINT_NOT_SUPPORTED: {
    en: 'Hint not applicable for current action «${action}»',
    ru: 'Подсказать нечего для текущего действия «${action}»',
  },
  HINT_NOT_SUPPORTED_BID_FINAL: {
    en: 'Bot would not give advice: you already made drop, so you know better what to bid',
    ru: 'Бот не может дать совет: вы уже сделали снос, значит вы лучше знаете какую игру заказывать.',
  },
} satisfies Texts;
