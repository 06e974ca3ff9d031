import type { Texts } from '../Language';

/** Texts for the options of the settings, for changed rules of a convention, and for the card decks. */
export const optionTexts = {
  // Options for the convention and its rules
  PICKER_OPTION_SOCHI: { en: 'SOCHI', ru: 'СОЧИ' },
  PICKER_OPTION_LENINGRAD: { en: 'LENINGRAD', ru: 'ЛЕНИНГРАД' },
  PICKER_OPTION_ROSTOV: { en: 'ROSTOV', ru: 'РОСТОВ' },
  PICKER_OPTION_TWO: { en: 'TWO', ru: 'ДВОЕ' },
  PICKER_OPTION_THREE: { en: 'THREE', ru: 'ТРОЕ' },
  PICKER_OPTION_FOUR: { en: 'FOUR', ru: 'ЧЕТВЕРО' },
  PICKER_OPTION_PASS_PROGRESSION_1111: { en: 'x1111', ru: 'x1111' },
  PICKER_OPTION_PASS_PROGRESSION_1222: { en: 'x1222', ru: 'x1222' },
  PICKER_OPTION_PASS_PROGRESSION_1233: { en: 'x1233', ru: 'x1233' },
  PICKER_OPTION_PASS_PROGRESSION_1234: { en: 'x1234...', ru: 'x1234...' },
  PICKER_OPTION_PASS_PROGRESSION_1244: { en: 'x1244', ru: 'x1244' },
  PICKER_OPTION_PASS_PROGRESSION_1248: { en: 'x1248...', ru: 'x1248...' },
  PICKER_OPTION_PASS_PROGRESSION_123123: { en: 'x123-123', ru: 'x123-123' },
  PICKER_OPTION_PASS_EXIT_6666: { en: '6666', ru: '6666' },
  PICKER_OPTION_PASS_EXIT_6777: { en: '6777', ru: '6777' },
  PICKER_OPTION_PASS_EXIT_6788: { en: '6788', ru: '6788' },
  PICKER_OPTION_PASS_EXIT_678678: { en: '678-678', ru: '678-678' },
  PICKER_OPTION_STALINGRAD_OFF: { en: 'OFF', ru: 'ВЫКЛЮЧЕН' },
  PICKER_OPTION_STALINGRAD_6: { en: '6 SPADES', ru: '6 ПИК' },
  PICKER_OPTION_STALINGRAD_MIN_GAME: { en: 'MIN. BID', ru: 'МИН. ИГРА' },

  // Options for special hands and talons
  PICKER_OPTION_DEAL_DEFAULT: { en: 'OFF', ru: 'ВЫКЛЮЧЕНО' },
  PICKER_OPTION_DEAL_OBLIQUE: { en: 'OBLIQUE', ru: 'КОСАЯ' },
  PICKER_OPTION_DEAL_SKEWED: { en: 'SKEWED', ru: 'ПЕРЕКОШЕННАЯ' },
  PICKER_OPTION_DEAL_EQUALIZED: { en: 'EQUALIZED', ru: 'УРАВНЕННАЯ' },
  PICKER_OPTION_DEAL_AVERAGE_QUALITY: { en: 'AVERAGE QUALITY', ru: 'СРЕДНЯЯ' },
  PICKER_OPTION_DEAL_LOW_QUALITY: { en: 'LOW QUALITY', ru: 'ПЛОХАЯ' },
  PICKER_OPTION_TALON_DEFAULT: { en: 'OFF', ru: 'ВЫКЛЮЧЕНО' },
  PICKER_OPTION_TALON_TWO_ACE: { en: 'TWO ACES', ru: 'ДВА ТУЗА' },
  // The "Ë" in "СЕМËРКИ" is a Latin letter, so a search for the word in Russian letters doesn't find this
  // text
  PICKER_OPTION_TALON_TWO_SEVEN: { en: 'TWO SEVENS', ru: 'ДВЕ СЕМËРКИ' },
  PICKER_OPTION_TALON_MARIAGE: { en: 'MARIAGE', ru: 'МАРЬЯЖ' },

  // Options for the bots
  PICKER_OPTION_NORMAL: { en: 'NORMAL', ru: 'НОРМАЛЬНЫЙ' },
  PICKER_OPTION_EASY: { en: 'EASY', ru: 'ПРОСТОЙ' },
  PICKER_OPTION_HARD: { en: 'HARD', ru: 'СЛОЖНЫЙ' },
  PICKER_OPTION_CHEATER: { en: '* CHEATER', ru: '* ШУЛЕР' },
  PICKER_OPTION_TOGETHER: { en: 'TOGETHER', ru: 'ВМЕСТЕ' },
  PICKER_OPTION_ONLY_PLAYER: { en: 'ONLY PLAYER', ru: 'ТОЛЬКО ИГРОК' },
  PICKER_OPTION_ONLY_BOT: { en: 'ONLY BOT', ru: 'ТОЛЬКО БОТ' },

  // Options for the interface
  PICKER_OPTION_ORDER_0123: { en: '♠ ♣ ♦ ♥ ', ru: '♠ ♣ ♦ ♥ ' },
  PICKER_OPTION_ORDER_0213: { en: '♠ ♦ ♣ ♥ ', ru: '♠ ♦ ♣ ♥ ' },
  PICKER_OPTION_ORDER_3210: { en: '♥ ♦ ♣ ♠ ', ru: '♥ ♦ ♣ ♠ ' },
  PICKER_OPTION_ORDER_3120: { en: '♥ ♣ ♦ ♠ ', ru: '♥ ♣ ♦ ♠ ' },
  PICKER_OPTION_ASCENDING: { en: '7 - Ace', ru: '7 - Туз' },
  PICKER_OPTION_DESCENDING: { en: 'Ace - 7', ru: 'Туз - 7' },
  PICKER_OPTION_NONE: { en: 'NONE', ru: 'БЕЗ РАЗБОРА' },
  PICKER_OPTION_BUBBLE: { en: 'BUBBLE', ru: 'КРУГЛАЯ' },
  PICKER_OPTION_PANEL: { en: 'CLASSIC', ru: 'КЛАССИЧЕСКАЯ' },
  PICKER_OPTION_SHOW_DEAL: { en: 'SHOW DEAL', ru: 'РАСКЛАД' },
  PICKER_OPTION_SHOW_POOL: { en: 'SHOW POOL', ru: 'ПУЛЮ' },
  PICKER_OPTION_OPEN_LOG: { en: 'OPEN LOG', ru: 'ЖУРНАЛ' },
  PICKER_OPTION_TAP: { en: 'TAP', ru: 'ТАП' },
  PICKER_OPTION_IMMEDIATE: { en: 'IMMEDIATE', ru: 'БЕЗ ПАУЗЫ' },
  PICKER_OPTION_DELAY: { en: 'WITH DELAY', ru: 'С ПАУЗОЙ' },
  PICKER_OPTION_LONG_DELAY: { en: 'WITH LONG DELAY', ru: 'С ДЛИННОЙ ПАУЗОЙ' },
  PICKER_OPTION_SMALL: { en: 'SMALL', ru: 'МЕНЬШЕ' },
  PICKER_OPTION_DEFAULT: { en: 'DEFAULT', ru: 'ОБЫЧНЫЙ' },
  PICKER_OPTION_MEDIUM: { en: 'MEDIUM', ru: 'СРЕДНИЙ' },
  PICKER_OPTION_LARGE: { en: 'LARGE', ru: 'БОЛЬШОЙ' },
  PICKER_OPTION_DECIMAL_ZERO: { en: 'ROUND TO WHOLE', ru: 'ОКРУГЛЯТЬ ДО ЦЕЛОГО' },
  PICKER_OPTION_DECIMAL_ONE: { en: '1 DIGIT', ru: '1 ЗНАК' },
  PICKER_OPTION_DECIMAL_TWO: { en: '2 DIGITS', ru: '2 ЗНАКА' },

  // Names of the card decks
  PICKER_OPTION_DECK_DEFAULT: { en: 'Default', ru: 'Стандарт' },
  PICKER_OPTION_DECK_ATLASNIE: { en: 'Atlasnie', ru: 'Атласные' },
  PICKER_OPTION_DECK_ATLASNIE_N: { en: 'Atlasnie (original)', ru: 'Атласные (оригинал)' },
  PICKER_OPTION_DECK_LUBOK: { en: 'Lubok', ru: 'Лубочные' },
  PICKER_OPTION_DECK_MAYA: { en: 'Maya', ru: 'Майя' },
  PICKER_OPTION_DECK_MODERN: { en: 'Modern style', ru: 'Новый стиль' },
  PICKER_OPTION_DECK_MODERN_N: { en: 'Modern style (original)', ru: 'Новый стиль (оригинал)' },
  PICKER_OPTION_DECK_PALEKH: { en: 'Palekh Black', ru: 'Палех Чёрный' },
  PICKER_OPTION_DECK_PALEKH_WHITE: { en: 'Palekh White', ru: 'Палех Белый' },
  PICKER_OPTION_DECK_RUSSIAN: { en: 'Russian style', ru: 'Русский стиль' },
  PICKER_OPTION_DECK_RUSSIAN_N: { en: 'Russian style (original)', ru: 'Русский стиль (оригинал)' },
  PICKER_OPTION_DECK_SEASONS: { en: 'Seasons', ru: 'Времена года' },
  PICKER_OPTION_DECK_SLAVIC: { en: 'Slavic', ru: 'Славянские' },

  // Names of the languages, each in its own language
  PICKER_OPTION_ENGLISH: { en: 'ENGLISH', ru: 'ENGLISH' },
  PICKER_OPTION_RUSSIAN: { en: 'РУССКИЙ', ru: 'РУССКИЙ' },

  // Options for random numbers, and for the time until a bot replaces a missing player
  PICKER_OPTION_NATIVE: { en: 'DEFAULT', ru: 'СТАНДАРТ' },
  PICKER_OPTION_MERSENNE: { en: 'MERSENNE TWISTER', ru: 'ВИХРЬ МЕРСЕННА' },
  PICKER_OPTION_MARGIN_OFF: { en: 'DISABLED', ru: 'ОТКЛЮЧЕНО' },
  PICKER_OPTION_MARGIN_ON_20SEC: { en: '20 SECONDS', ru: '20 СЕКУНД' },
  PICKER_OPTION_MARGIN_ON_3MIN: { en: '3 MINUTES', ru: '3 МИНУТЫ' },
  PICKER_OPTION_MARGIN_ON_10MIN: { en: '10 MINUTES', ru: '10 МИНУТ' },

  // Rules that differ from the defaults of a convention
  TRAIT_PASS_EXIT_6666: { en: 'Exit 6666', ru: 'Выход 6666' },
  TRAIT_PASS_EXIT_6777: { en: 'Exit 6777', ru: 'Выход 6777' },
  TRAIT_PASS_EXIT_6788: { en: 'Exit 6788', ru: 'Выход 6788' },
  TRAIT_PASS_EXIT_678678: { en: 'Exit 678-678', ru: 'Выход 678-678' },
  TRAIT_PASS_PROGRESSION_1111: { en: 'x1111', ru: 'x1111' },
  TRAIT_PASS_PROGRESSION_1222: { en: 'x1222', ru: 'x1222' },
  TRAIT_PASS_PROGRESSION_1233: { en: 'x1233', ru: 'x1233' },
  TRAIT_PASS_PROGRESSION_1234: { en: 'x1234', ru: 'x1234' },
  TRAIT_PASS_PROGRESSION_1244: { en: 'x1244', ru: 'x1244' },
  TRAIT_PASS_PROGRESSION_1248: { en: 'x1248', ru: 'x1248' },
  TRAIT_PASS_PROGRESSION_123123: { en: 'x123-123', ru: 'x123-123' },
  TRAIT_PASS_SHOW_TALON_TRUE: { en: 'Show Talon', ru: 'Показывать прикуп' },
  TRAIT_PASS_SHOW_TALON_FALSE: { en: 'No show Talon', ru: 'Не показывать прикуп' },
  TRAIT_GIVE_UP_TRUE: { en: 'Give up allow', ru: 'Выход без трех' },
  TRAIT_GIVE_UP_FALSE: { en: 'Give up forbid', ru: 'Выход без трех запрещен' },
  TRAIT_GENTLEMEN_TRUE: { en: 'Gentlemen whist', ru: 'Джентльменский вист' },
  TRAIT_GENTLEMEN_FALSE: { en: 'Greedy whist', ru: 'Жлобский вист' },
  TRAIT_RESPONSIBLE_TRUE: { en: 'Responsible', ru: 'Ответственный' },
  TRAIT_RESPONSIBLE_FALSE: { en: 'Half responsible', ru: 'Полуответственный' },
  TRAIT_STALINGRAD_OFF: { en: 'Stalingrad off', ru: 'Сталинграда нет' },
  TRAIT_STALINGRAD_6: { en: 'Stalingrad 6', ru: 'Сталинград 6' },
  TRAIT_STALINGRAD_MIN_GAME: { en: 'Stalingrad min. contract', ru: 'Сталинград мин. заказ' },
  TRAIT_PASS_SOFT_EXIT_TRUE: { en: 'Soft exit allow', ru: 'Мягкий выход' },
  TRAIT_PASS_SOFT_EXIT_FALSE: { en: 'Soft exit forbid', ru: 'Мягкого выхода нет' },
  TRAIT_CHECK_10_TRUE: { en: 'Ten game checked', ru: 'Десятерная проверяется' },
  TRAIT_CHECK_10_FALSE: { en: 'Ten game whisted', ru: 'Десятерная вистуется' },
  TRAIT_NONE: { en: 'Default convention rules', ru: 'Стандартные правила конвенции' },

  // Names of the conventions, and labels of an online table
  CONVENTION_LABEL_SOCHI: { en: 'Sochi', ru: 'Сочи' },
  CONVENTION_LABEL_LENINGRAD: { en: 'Leningrad', ru: 'Ленинград' },
  CONVENTION_LABEL_ROSTOV: { en: 'Rostov', ru: 'Ростов' },
  SPECIAL_NOT_RATED_GAME: { en: 'Not rated', ru: 'Без рейтинга' },
  SPECIAL_SPECIALS_DEAL: { en: 'Special deal', ru: 'Особый расклад' },
  SPECIAL_PRIVATE_ROOM: { en: 'Private table', ru: 'Приватный стол' },
  SPECIAL_PIN_CODE: { en: 'PIN: ${pinCode}', ru: 'PIN: ${pinCode}' },
  SPECIAL_LONG_MISSING_MARGIN_NOT_SET: { en: 'Bot replacement disabled', ru: 'Замена ботом отключена' },
  SPECIAL_LONG_MISSING_MARGIN_SET: { en: 'Bot replacement after ${time}', ru: 'Замена ботом через ${time}' },

  // Descriptions of the card decks
  CARD_DECK_ATLASNIE_DESCRIPTION: {
    en: 'The classic design that every card player knows. Its indexes are enlarged, so the cards are easy to read on phones and tablets.',
    ru: 'Классический рисунок, знакомый каждому игроку. Индексы карт увеличены, поэтому колода хороша и на телефоне, и на планшете.',
  },
  CARD_DECK_ATLASNIE_NEW_DESCRIPTION: {
    en: 'The same design in its original proportions. The small indexes are made for tablets.',
    ru: 'Тот же рисунок в исходных пропорциях. Мелкие индексы рассчитаны на планшет.',
  },
  CARD_DECK_MODERN_NEW_DESCRIPTION: {
    en: 'The same design in its original proportions. The small indexes are made for tablets.',
    ru: 'Тот же рисунок в исходных пропорциях. Мелкие индексы рассчитаны на планшет.',
  },
  CARD_DECK_RUSSIAN_NEW_DESCRIPTION: {
    en: 'The same design in its original proportions. The small indexes are made for tablets.',
    ru: 'Тот же рисунок в исходных пропорциях. Мелкие индексы рассчитаны на планшет.',
  },
  CARD_DECK_LUBOK_DESCRIPTION: {
    en: 'Merry pictures in the manner of old folk prints. The cards look well worn, as if they had seen many a game, and that livens up yours. This deck suits tablets best.',
    ru: 'Весёлые картинки в духе старинного народного лубка. Карты выглядят потёртыми, будто повидали немало партий, и это оживляет игру. Лучше всего колода смотрится на планшете.',
  },
  CARD_DECK_MAYA_DESCRIPTION: {
    en: 'The cards bring the culture of the ancient Maya to your table. This deck is best played on tablets.',
    ru: 'Карты знакомят с культурой древних майя. Лучше всего играть этой колодой на планшете.',
  },
  CARD_DECK_MODERN_DESCRIPTION: {
    en: 'A modern drawing with enlarged pictures. The deck looks best on phones.',
    ru: 'Современный рисунок с увеличенными картинками. Лучше всего колода смотрится на телефоне.',
  },
  CARD_DECK_PALEKH_DESCRIPTION: {
    en: 'Bright, poetic pictures on a black ground, in the manner of lacquer miniatures. The deck is made for tablets.',
    ru: 'Яркие поэтичные картины на чёрном фоне в манере лаковой миниатюры. Колода создана для планшетов.',
  },
  CARD_DECK_PALEKH_WHITE_DESCRIPTION: {
    en: 'The black Palekh deck on a white ground, which is easier to play with. The low cards and the aces have pictures in the background. It looks better on tablets.',
    ru: 'Чёрный Палех на белом фоне: такими картами играть удобнее. У младших карт и тузов есть фоновые рисунки. Лучше смотрится на планшете.',
  },
  CARD_DECK_RUSSIAN_DESCRIPTION: {
    en: 'Kings, queens and jacks in the costumes of an old palace ball. The enlarged indexes let you play with this deck on phones and tablets.',
    ru: 'Короли, дамы и валеты в костюмах старинного дворцового бала. Благодаря увеличенным индексам этой колодой удобно играть на телефоне и на планшете.',
  },
  CARD_DECK_SEASONS_DESCRIPTION: {
    en: 'Each suit stands for a season of its own. Spades are winter, clubs are spring, hearts are summer and diamonds are autumn. The deck suits tablets and phones.',
    ru: 'Каждая масть - это своё время года. Пики - зима, трефы - весна, червы - лето, а бубны - осень. Колода подходит и для планшета, и для телефона.',
  },
  CARD_DECK_SLAVIC_DESCRIPTION: {
    en: 'The court cards wear the costumes of old Rus. The deck is optimized for mobile devices.',
    ru: 'Фигуры одеты в костюмы Древней Руси. Колода оптимизирована для мобильных устройств.',
  },
  CARD_DECK_INFO: {
    en: 'Some decks look better when they are enlarged. You can set the card size in the UI settings.',
    ru: 'Некоторые колоды смотрятся лучше, если их увеличить. Размер карт можно задать в настройках интерфейса.',
  },
} satisfies Texts;
