import type { Texts } from '../Language';

/**
 * Texts for the settings: the label and the help of each item, then rows, groups and sections. An item
 * without a help text has no help button.
 */
export const settingsTexts = {
  // General settings
  SETTINGS_USERNAME_LABEL: { en: 'Your name', ru: 'Ваше имя' },
  SETTINGS_USERNAME_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_USERNAME_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_NUMPLAYERS_LABEL: { en: 'Players', ru: 'Игроки' },
  SETTINGS_NUMPLAYERS_INFO_HEADER: { en: 'Number of players', ru: 'Количество игроков' },
  SETTINGS_NUMPLAYERS_INFO_TEXT: {
    en: 'Total number of players including you',
    ru: 'Суммарное количество игроков, включая вас',
  },
  SETTINGS_POOL_LABEL: { en: 'Pool', ru: 'Пуля' },
  SETTINGS_POOL_INFO_HEADER: { en: 'Pool length', ru: 'Длина пули' },
  SETTINGS_POOL_INFO_TEXT: {
    en: 'The game ends when all players have filled their pools to this total\n\nUnder Leningrad it ends when the pools of all players add up to as much as if each of them had filled his',
    ru: 'Игра заканчивается, когда все игроки закроют пулю, то есть наберут в ней столько очков\n\nВ Ленинграде решает сумма: игра заканчивается, когда во всех пулях вместе набралось столько, сколько нужно, чтобы закрыть каждую',
  },
  SETTINGS_NAME_LABEL: { en: 'Convention', ru: 'Конвенция' },
  SETTINGS_NAME_INFO_HEADER: { en: 'Conventions', ru: 'Конвенции' },
  SETTINGS_NAME_INFO_TEXT: {
    en: "Sochi\nNo all-pass progression, exit with any game. Conceding three down is allowed. Greedy, half responsible whist\n\nLeningrad\nAll-pass progression 1233, exit 6777. Conceding three down is allowed. Gentlemen's, half responsible whist. Heap and whists are doubled, except the heap of a defender who took too few tricks. The game ends when all pools add up to their total; the difference between them goes to the heap, doubled\n\nRostov\nNo all-pass progression, exit with any game. Conceding is not allowed. Gentlemen's, half responsible whist. The talon stays hidden in all-pass deals. They are scored in whists, written by whoever took the fewest tricks",
    ru: 'Сочи\nРаспасы без прогрессии, выход любой игрой. Можно уйти без трёх. Вист жлобский, полуответственный\n\nЛенинград\nПрогрессия распасов 1233, выход 6777. Можно уйти без трёх. Вист джентльменский, полуответственный. Гора и висты удвоены, кроме горы вистующего за недобор. Игра заканчивается, когда пули всех игроков в сумме достигли нужной величины, а разница между пулями пишется в гору в двойном размере\n\nРостов\nРаспасы без прогрессии, выход любой игрой. Уйти без трёх нельзя. Вист джентльменский, полуответственный. На распасах прикуп не открывается, а очки за них пишутся вистами: их получает тот, кто взял меньше всего взяток',
  },
  SETTINGS_RANDOMGENERATOR_LABEL: { en: 'Random generation', ru: 'Случайные числа' },
  SETTINGS_RANDOMGENERATOR_INFO_HEADER: {
    en: 'Pseudorandom generator algorithm',
    ru: 'Генератор псевдослучайных чисел',
  },
  SETTINGS_RANDOMGENERATOR_INFO_TEXT: {
    en: 'The default generator is a variant of the xorshift family, which is in everyday use.\n\nMersenne Twister is a modern and more reliable algorithm, variants of which are used in cryptography too.',
    ru: 'Стандартный генератор - разновидность широко применяемого xorshift.\n\nВихрь Мерсенна - современный и более надёжный алгоритм, его варианты применяются и в криптографии.',
  },
  SETTINGS_CARDDECK_LABEL: { en: 'Card deck', ru: 'Колода карт' },
  SETTINGS_CARDDECK_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_CARDDECK_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_RATEDGAME_LABEL: { en: 'Rated game', ru: 'Игра на рейтинг' },
  SETTINGS_RATEDGAME_INFO_HEADER: { en: 'Rated game', ru: 'Игра на рейтинг' },
  SETTINGS_RATEDGAME_INFO_TEXT: {
    en: 'Ratings of the players are computed when the game is finished.\n\nIn a single player game, rating is off with an unlimited all-pass progression (1234 or 1248) and with special deals. All other convention settings are good for a rated game.\n\nIn the Amateur league nobody loses rating for a lost game, and players of the Prestige league get no rating there.',
    ru: 'Рейтинг игроков рассчитывается после того, как игра закончена.\n\nВ одиночной игре рейтинг отключается при неограниченной прогрессии распасов (1234 или 1248) и при особых раскладах. Все остальные настройки конвенции подходят для игры на рейтинг.\n\nВ Любительской лиге рейтинг за проигранную игру не снижается, а игрокам Престиж лиги он там не начисляется.',
  },
  SETTINGS_ISPRIVATE_LABEL: { en: 'Private table', ru: 'Приватный стол' },
  SETTINGS_ISPRIVATE_INFO_HEADER: { en: 'Private table', ru: 'Приватный стол' },
  SETTINGS_ISPRIVATE_INFO_TEXT: {
    en: 'You need the PIN code to enter a private table, unless you have created it yourself. The PIN code is shown inside the table.\n\nPrivate tables are not announced to other players by push notification.',
    ru: 'За приватный стол можно сесть по PIN коду, а создателю стола код не нужен. PIN код виден тем, кто уже за столом.\n\nО приватных столах другим игрокам не приходят push-уведомления.',
  },
  SETTINGS_LONGMISSINGMARGIN_LABEL: { en: 'Bot replacing', ru: 'Замена ботом' },
  SETTINGS_LONGMISSINGMARGIN_INFO_HEADER: { en: 'Bot replace timer', ru: 'Таймер замены ботом' },
  SETTINGS_LONGMISSINGMARGIN_INFO_TEXT: {
    en: 'Missing players are replaced by bot after some time of inactivity. Choose a time for bot to step in or disable it completely.',
    ru: 'Ушедшие игроки заменяются ботом через некоторое время. Выберите время, когда бот вмешается, или полностью отключите его.',
  },

  // Rules for whist
  SETTINGS_RESPONSIBLE_LABEL: { en: 'Responsible', ru: 'Ответственный' },
  SETTINGS_RESPONSIBLE_INFO_HEADER: { en: 'Responsible whist', ru: 'Ответственный вист' },
  SETTINGS_RESPONSIBLE_INFO_TEXT: {
    en: 'Responsible whist: for each obligatory trick that the defenders fail to take, the full value of the game is written to the heap\n\nHalf responsible whist: for each such trick, half the value of the game is written to the heap',
    ru: 'Ответственный вист: за каждую обязательную взятку, которую защитники недобрали, вистующий пишет себе в гору полную стоимость игры. Иначе говоря, недобор на висте наказывается без скидок\n\nПолуответственный вист: за каждую обязательную взятку, которую защитники недобрали, вистующий пишет себе в гору половину стоимости игры. Иначе говоря, штраф вдвое меньше',
  },
  SETTINGS_GENTLEMEN_LABEL: { en: "Gentlemen's whist", ru: 'Джентльменский вист' },
  SETTINGS_GENTLEMEN_INFO_HEADER: { en: 'Gentlemen whist', ru: 'Джентльменский вист' },
  SETTINGS_GENTLEMEN_INFO_TEXT: {
    en: "Gentlemen's whist: when the declarer fails, the defenders share the whists equally, even if only one of them whisted\n\nGreedy whist: the one who whisted writes whists for all the tricks of the defense\n\nUnder both rules each defender also writes consolation whists for every trick the declarer is short of",
    ru: 'Джентльменский вист: если играющий подсел, защитники делят висты поровну, даже если вистовал один\n\nЖлобский вист: висты за все взятки защиты пишет вистовавший\n\nКонсоляцию за недобранные играющим взятки в обоих случаях пишет каждый защитник',
  },
  SETTINGS_CHECK_10_LABEL: { en: 'Check 10-game', ru: 'Проверять десятерную' },
  SETTINGS_CHECK_10_INFO_HEADER: { en: 'Check Ten game', ru: 'Проверять десятерную' },
  SETTINGS_CHECK_10_INFO_TEXT: {
    en: 'When a checked ten game is made, the whisting defenders write nothing to the heap',
    ru: 'Если проверяемая десятерная сыграна, вистующие не пишут в гору',
  },
  SETTINGS_STALINGRAD_LABEL: { en: 'Stalingrad', ru: 'Сталинград' },
  SETTINGS_STALINGRAD_INFO_HEADER: { en: 'Stalingrad', ru: 'Сталинград' },
  SETTINGS_STALINGRAD_INFO_TEXT: {
    en: 'Whist is compulsory: on six spades only, or on any lowest bid. A game of two players is exempt',
    ru: 'Вист обязателен: только на шести пиках либо на любой минимальной игре. На игру вдвоём не распространяется',
  },
  SETTINGS_FIRST_MOVE_OPEN_LABEL: { en: 'First move open', ru: 'Первый ход открытый' },
  SETTINGS_FIRST_MOVE_OPEN_INFO_HEADER: { en: 'First move open', ru: 'Первый ход открытый' },
  // If the setting is on, the defenders' cards are shown before the first card is played, whoever leads
  SETTINGS_FIRST_MOVE_OPEN_INFO_TEXT: {
    en: "When off, cards open after the declarer's first move",
    ru: 'Если выключено, карты открываются только после первого хода играющего',
  },
  SETTINGS_GIVE_UP_LABEL: { en: 'Give up w/o 3', ru: 'Уход без 3' },
  SETTINGS_GIVE_UP_INFO_HEADER: { en: 'Give up', ru: 'Уход без трёх' },
  SETTINGS_GIVE_UP_INFO_TEXT: {
    en: 'Lets you concede three down, writing only heap points',
    ru: 'Позволяет уйти без трёх взяток, при этом пишется только гора',
  },
  SETTINGS_HALFWHIST_LABEL: { en: 'Allow halfwhist', ru: 'Уход за полвиста' },
  SETTINGS_HALFWHIST_INFO_HEADER: { en: 'Allow halfwhist', ru: 'Уход за полвиста' },
  SETTINGS_HALFWHIST_INFO_TEXT: {
    en: 'Halfwhist is allowed on six and seven games after the previous player passed',
    ru: 'На шестерной и семерной игре можно уйти за полвиста, если предыдущий игрок спасовал',
  },

  // Rules for all-pass deals
  SETTINGS_PASS_PROGRESSION_LABEL: { en: 'Progression', ru: 'Прогрессия' },
  SETTINGS_PASS_PROGRESSION_INFO_HEADER: { en: 'Pass progression', ru: 'Прогрессия распасов' },
  SETTINGS_PASS_PROGRESSION_INFO_TEXT: {
    en: 'How the score multiplier changes from one all-pass to the next',
    ru: 'Как меняется коэффициент очков от одной сдачи распасов к следующей',
  },
  SETTINGS_PASS_EXIT_LABEL: { en: 'Exit', ru: 'Выход' },
  SETTINGS_PASS_EXIT_INFO_HEADER: { en: 'All pass exit', ru: 'Выход из распасов' },
  SETTINGS_PASS_EXIT_INFO_TEXT: {
    en: 'How the lowest exit game changes with each all-pass deal',
    ru: 'Как меняется минимальная игра для выхода с каждой сдачей распасов',
  },
  SETTINGS_PASS_SHOW_TALON_LABEL: { en: 'Show talon', ru: 'Показывать прикуп' },
  SETTINGS_PASS_SHOW_TALON_INFO_HEADER: { en: 'Show talon', ru: 'Показывать прикуп' },
  SETTINGS_PASS_SHOW_TALON_INFO_TEXT: {
    en: 'The first and the second card of the talon give the suits of the first and the second lead\n\nWhen off, the talon stays hidden until the end of the deal\n\nAlways off for two players',
    ru: 'Первая и вторая карты прикупа задают масть первого и второго хода на распасах\n\nЕсли настройка выключена, прикуп остаётся закрытым до конца сдачи\n\nДля двух игроков всегда выключена',
  },
  SETTINGS_PASS_EXIT_ON_LOST_LABEL: { en: 'Exit on lost game', ru: 'Выход при проигрыше' },
  SETTINGS_PASS_EXIT_ON_LOST_INFO_HEADER: { en: 'Exit on lost game', ru: 'Выход при проигрыше' },
  SETTINGS_PASS_EXIT_ON_LOST_INFO_TEXT: {
    en: 'All-pass ends when a whisted game is lost\n\nA checked ten and misère do not count as whisted games',
    ru: 'Распасы заканчиваются, если вистованная игра проиграна\n\nПроверяемая десятерная и мизер вистованными не считаются',
  },
  SETTINGS_PASS_EXIT_ON_NONWHIST_LABEL: {
    en: 'Exit on non-whisted game',
    ru: 'Выход при невистованной игре',
  },
  SETTINGS_PASS_EXIT_ON_NONWHIST_INFO_HEADER: {
    en: 'Exit on non-whisted game',
    ru: 'Выход при невистованной игре',
  },
  SETTINGS_PASS_EXIT_ON_NONWHIST_INFO_TEXT: {
    en: 'All-pass ends after a deal without whist\n\nSuch deals are a contract conceded three down, both defenders passing, and a checked ten or a misère that was made',
    ru: 'Распасы заканчиваются после сдачи без виста\n\nЭто уход без трёх, пас обоих защитников, а также сыгранные проверяемая десятерная и мизер',
  },
  SETTINGS_PASS_SOFT_EXIT_LABEL: { en: 'Soft exit', ru: 'Мягкий выход' },
  SETTINGS_PASS_SOFT_EXIT_INFO_HEADER: { en: 'Soft exit', ru: 'Мягкий выход' },
  SETTINGS_PASS_SOFT_EXIT_INFO_TEXT: {
    en: 'After a full circle at the highest contract the bidding starts at six again, while an all-pass deal costs as much as before. The sliding exit (678-678) ignores this option',
    ru: 'Когда пройден полный круг на самой высокой игре для выхода, торговля снова начинается с шести, а цена распасов остаётся прежней. На скользящий выход (678-678) настройка не влияет',
  },
  SETTINGS_PASS_AMNESTY_LABEL: { en: 'Amnesty', ru: 'Амнистия' },
  SETTINGS_PASS_AMNESTY_INFO_HEADER: { en: 'Amnesty', ru: 'Амнистия' },
  SETTINGS_PASS_AMNESTY_INFO_TEXT: {
    en: 'When the scores of an all-pass deal are written at its end, the lowest heap among the players is taken off the heap of each, which makes counting simpler. The Rostov convention does not use amnesty',
    ru: 'Когда в конце распасов записываются очки, наименьшая гора среди игроков вычитается из горы каждого, чтобы упростить подсчёт. В конвенции Ростов амнистия не применяется',
  },

  // Names and strength of the opponents
  SETTINGS_LEFTNAME_LABEL: { en: 'Left name', ru: 'Имя слева' },
  SETTINGS_LEFTNAME_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_LEFTNAME_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_CROSSNAME_LABEL: { en: 'Across name', ru: 'Имя напротив' },
  SETTINGS_CROSSNAME_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_CROSSNAME_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_RIGHTNAME_LABEL: { en: 'Right name', ru: 'Имя справа' },
  SETTINGS_RIGHTNAME_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_RIGHTNAME_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_LEFTSTYLE_LABEL: { en: 'Left player', ru: 'Игрок слева' },
  SETTINGS_LEFTSTYLE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_LEFTSTYLE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_CROSSSTYLE_LABEL: { en: 'Across player', ru: 'Игрок напротив' },
  SETTINGS_CROSSSTYLE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_CROSSSTYLE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_RIGHTSTYLE_LABEL: { en: 'Right player', ru: 'Игрок справа' },
  SETTINGS_RIGHTSTYLE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_RIGHTSTYLE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_BOTOFFERS_LABEL: { en: 'Bot offers', ru: 'Предложения бота' },
  SETTINGS_BOTOFFERS_INFO_HEADER: { en: 'Bot offers', ru: 'Предложения бота' },
  SETTINGS_BOTOFFERS_INFO_TEXT: {
    en: 'Allow bot to make offers during the game',
    ru: 'Позволить боту делать предложения по ходу игры',
  },
  SETTINGS_MISERECATHER_LABEL: { en: 'Who catches Misere', ru: 'Кто ловит мизер' },
  SETTINGS_MISERECATHER_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_MISERECATHER_INFO_TEXT: { en: '', ru: '' },

  // Special hands and talons
  SETTINGS_DEALTYPE_LABEL: { en: 'Special hand', ru: 'Особая сдача' },
  SETTINGS_DEALTYPE_INFO_HEADER: { en: 'Special hand', ru: 'Особая сдача' },
  SETTINGS_DEALTYPE_INFO_TEXT: {
    en: 'Each player gets the selected kind of deal throughout the game\n\nOblique - every hand has a suit of five or more cards\n\nSkewed - every player is void in a suit that both others hold, so three of the suits are shared by two players only\n\nEqualized - every hand has at least two cards of each suit\n\nAverage quality - the hands are modest, and only low games are possible from time to time\n\nLow quality - everybody gets poor hands throughout the game, a good way to practice all-pass',
    ru: 'Каждый игрок получает выбранный вид сдачи на протяжении всей игры\n\nКосая - в каждой руке есть масть из пяти или более карт\n\nПерекошенная - у каждого игрока нет одной из мастей, которая есть у двух других, так что три масти поделены только между двумя игроками\n\nУравненная - в каждой руке не меньше двух карт каждой масти\n\nСредняя - карта у всех скромная, и лишь иногда можно сыграть невысокую игру\n\nПлохая - всю игру у всех плохая карта, можно потренироваться на распасах',
  },
  SETTINGS_TALONTYPE_LABEL: { en: 'Special talon', ru: 'Особый прикуп' },
  SETTINGS_TALONTYPE_INFO_HEADER: { en: 'Special talon', ru: 'Особый прикуп' },
  SETTINGS_TALONTYPE_INFO_TEXT: {
    en: 'Selected talon type will appear in each deal for the duration of the game',
    ru: 'Выбранный тип прикупа будет появляться в каждой сдаче на протяжении всей игры',
  },

  // Settings of the interface
  SETTINGS_SHOWSCORES_LABEL: { en: 'Show current scores', ru: 'Показывать текущий счёт' },
  SETTINGS_SHOWSCORES_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_SHOWSCORES_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_SHOWHINT_LABEL: { en: 'Show hint', ru: 'Подсказка' },
  SETTINGS_SHOWHINT_INFO_HEADER: { en: 'Hint', ru: 'Подсказка' },
  SETTINGS_SHOWHINT_INFO_TEXT: {
    en: 'There are two kinds of hint, default and cheater, and both work in bidding and in play. The default one reckons only with what you can know, the cheater one sees the whole deal as if all cards lay open.\n\nThe hint button is in the header of the game screen, on the right.\n\nIf you have changed your mind about a move, you can take it back during your own turn: choose «Take back» in the side menu.',
    ru: 'Подсказка бывает двух видов, обычная и шулерская, и обе работают в торговле и в розыгрыше. Обычная учитывает только то, что вы можете знать, а шулерская видит всю сдачу, как если бы все карты были открыты.\n\nКнопка подсказки находится в верхней панели игрового экрана, справа.\n\nЕсли вы передумали, сделанный ход можно вернуть, когда снова наступит ваша очередь: выберите «Отменить ход» в боковом меню.',
  },
  SETTINGS_CONTRACTCONFIRM_LABEL: { en: 'Contract confirmation', ru: 'Подтверждение заказа' },
  SETTINGS_CONTRACTCONFIRM_INFO_HEADER: { en: 'Contract confirmation', ru: 'Подтверждение заказа' },
  SETTINGS_CONTRACTCONFIRM_INFO_TEXT: {
    en: 'Confirmation for contract chosen will be asked if player contract considerably differs from estimation during contract selection.',
    ru: 'Подтверждать контракт, если оценка контракта заметно отличается от расчётной.',
  },
  SETTINGS_QUICKANIMATIONS_LABEL: { en: 'Quick animations', ru: 'Ускорить анимации' },
  SETTINGS_QUICKANIMATIONS_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_QUICKANIMATIONS_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_HAPTICSRESPONSE_LABEL: { en: 'Haptics response', ru: 'Тактильный отклик' },
  SETTINGS_HAPTICSRESPONSE_INFO_HEADER: { en: 'Haptic response', ru: 'Тактильный отклик' },
  SETTINGS_HAPTICSRESPONSE_INFO_TEXT: {
    en: 'If supported, provide haptic response when card lands the table or on interaction with some interface elements.',
    ru: 'Если поддерживается, вызывать тактильный отклик, когда карта ложится на стол и при взаимодействии с некоторыми элементами интерфейса',
  },
  SETTINGS_AUTOMOVE_LABEL: { en: 'Automatic move', ru: 'Автоход' },
  SETTINGS_AUTOMOVE_INFO_HEADER: { en: 'Automatic move', ru: 'Автоход' },
  SETTINGS_AUTOMOVE_INFO_TEXT: {
    en: 'Put card automatically if there is only one move available',
    ru: 'Класть карту автоматически если доступен только один вариант хода',
  },
  SETTINGS_SUITORDER_LABEL: { en: 'Suit order', ru: 'Порядок мастей' },
  SETTINGS_SUITORDER_INFO_HEADER: { en: 'Suit order', ru: 'Порядок мастей' },
  SETTINGS_SUITORDER_INFO_TEXT: {
    en: "Sets suit order on player's hand. Suit priority in game remains the same",
    ru: 'Устанавливает порядок мастей в руке. Старшинство мастей в игре остаётся неизменным',
  },
  SETTINGS_CARDSORTING_LABEL: { en: 'Card sorting', ru: 'Разбор карт' },
  SETTINGS_CARDSORTING_INFO_HEADER: { en: 'Card sorting', ru: 'Разбор карт' },
  SETTINGS_CARDSORTING_INFO_TEXT: {
    en: "Sets card order on player's hand. Bot players would have same card order on their hands",
    ru: 'Устанавливает сортировку карт в руке. Карты в руках соперников будут отсортированы по этому же правилу',
  },
  SETTINGS_CONTRACTPANELSTYLE_LABEL: { en: 'Contract panel', ru: 'Панель заказа' },
  SETTINGS_CONTRACTPANELSTYLE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_CONTRACTPANELSTYLE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_ONDEALCOMPLETE_LABEL: { en: 'On deal complete', ru: 'После сдачи показать' },
  SETTINGS_ONDEALCOMPLETE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_ONDEALCOMPLETE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_CONFIRMDELAY_LABEL: { en: 'Turn confirmation', ru: 'Подтверждение хода' },
  SETTINGS_CONFIRMDELAY_INFO_HEADER: { en: 'Turn confirmation', ru: 'Подтверждение хода' },
  SETTINGS_CONFIRMDELAY_INFO_TEXT: {
    en: 'Confirm each turn with tap on screen, immediately or after a pause; during trade phase pause is increased',
    ru: 'Подтверждать каждый ход тапом по экрану, немедленно, или после паузы; пауза во время торговли увеличена',
  },
  SETTINGS_BIGGERFONT_LABEL: { en: 'Bigger fonts', ru: 'Крупные шрифты' },
  SETTINGS_BIGGERFONT_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_BIGGERFONT_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_CARDSCALE_LABEL: { en: 'Cards scale', ru: 'Размер карт' },
  SETTINGS_CARDSCALE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_CARDSCALE_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_LANGUAGE_LABEL: { en: 'Language / Язык', ru: 'Язык / Language' },
  SETTINGS_LANGUAGE_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_LANGUAGE_INFO_TEXT: { en: '', ru: '' },

  // Settings that no settings screen shows
  SETTINGS_DECIMALPLACES_LABEL: { en: 'Whist score rounding', ru: 'Округление вистов' },
  SETTINGS_DECIMALPLACES_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_DECIMALPLACES_INFO_TEXT: { en: '', ru: '' },
  SETTINGS_USEREMAIL_LABEL: { en: 'Your email', ru: 'Ваш email' },
  SETTINGS_USEREMAIL_INFO_HEADER: { en: 'Email', ru: 'Email' },
  SETTINGS_USEREMAIL_INFO_TEXT: {
    en: 'Email is used for authorization on game server and for crash reports',
    ru: 'Email используется для авторизации на игровом сервере и при отправке отчётов об ошибках',
  },
  SETTINGS_SHOWCHAT_LABEL: { en: '*** set in side menu ***', ru: '' },
  SETTINGS_SHOWCHAT_INFO_HEADER: { en: '', ru: '' },
  SETTINGS_SHOWCHAT_INFO_TEXT: { en: '', ru: '' },

  // Rows that open a section or another screen: the label and the line below it
  SETTINGS_NAVSECTIONGENERAL_LABEL: {
    en: 'Base game and convention settings',
    ru: 'Основные настройки игры и конвенции',
  },
  SETTINGS_NAVSECTIONGENERAL_INFO_HEADER: { en: 'General settings', ru: 'Общие настройки' },
  SETTINGS_NAVSECTIONCONVENTION_LABEL: { en: 'Convention', ru: 'Конвенция' },
  SETTINGS_NAVSECTIONCONVENTION_INFO_HEADER: {
    en: 'Whist and pass settings for convention',
    ru: 'Висты и распасы в конвенции',
  },
  SETTINGS_NAVSECTIONUI_LABEL: { en: 'UI', ru: 'Интерфейс' },
  SETTINGS_NAVSECTIONUI_INFO_HEADER: {
    en: 'Card sorting and look, font size, UI, language',
    ru: 'Вид и сортировка карт, размер шрифтов, интерфейс, язык',
  },
  SETTINGS_NAVSECTIONAIDEALS_LABEL: { en: 'AI and deals', ru: 'Соперник и расклады' },
  SETTINGS_NAVSECTIONAIDEALS_INFO_HEADER: {
    en: 'Name and game style of competitors, special deals to practice specific aspects of the game',
    ru: 'Имя и стиль игры соперников, особые настройки сдачи, чтобы практиковаться в разных аспектах игры',
  },
  SETTINGS_NAVSECTIONDEALS_LABEL: { en: 'Deals', ru: 'Сдачи' },
  SETTINGS_NAVSECTIONDEALS_INFO_HEADER: {
    en: 'Special deals to practice specific aspects of the game',
    ru: 'Особые настройки сдачи, чтобы практиковаться в разных аспектах игры',
  },
  SETTINGS_NAVABOUT_LABEL: { en: 'About', ru: 'Об игре' },
  SETTINGS_NAVABOUT_INFO_HEADER: { en: 'Game creators and contacts', ru: 'Создатели игры, контакты' },
  SETTINGS_NAVCHANGELOG_LABEL: { en: "What's new", ru: 'Что нового' },
  SETTINGS_NAVCHANGELOG_INFO_HEADER: {
    en: 'New features, League rules updates and other news',
    ru: 'Новые функции, обновления в правилах Лиг и другие новости',
  },

  // Headers of groups of settings, shown in capitals. A space means that the group has no header
  SETTINGS_GROUP_GENERAL: { en: 'General', ru: 'Общие' },
  SETTINGS_GROUP_CONVENTION_WHIST: { en: 'Whist', ru: 'Вист' },
  SETTINGS_GROUP_CONVENTION_PASS: { en: 'All Pass', ru: 'Распасы' },
  SETTINGS_GROUP_AI: { en: 'AI', ru: 'Соперник' },
  SETTINGS_GROUP_SPECIALS: { en: 'Special deals', ru: 'Особые расклады' },
  SETTINGS_GROUP_UI: { en: 'UI', ru: 'Интерфейс' },
  SETTINGS_GROUP_ROOT: { en: ' ', ru: ' ' },

  // Titles of the sections of the settings
  SETTINGS_SECTION_ROOT: { en: 'Settings', ru: 'Настройки' },
  SETTINGS_SECTION_GENERAL: { en: 'General', ru: 'Общие' },
  SETTINGS_SECTION_CONVENTION: { en: 'Convention', ru: 'Конвенция' },
  SETTINGS_SECTION_UI: { en: 'UI', ru: 'Интерфейс' },
  SETTINGS_SECTION_AI_DEALS: { en: 'AI and deals', ru: 'Соперник и расклады' },
  SETTINGS_SECTION_DEALS: { en: 'Deals', ru: 'Расклады' },
} satisfies Texts;
