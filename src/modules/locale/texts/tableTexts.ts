import type { Texts } from '../Language';

/** Texts for the card table and its windows, and the titles of screens. */
export const tableTexts = {
  // Default names of the players, the dummy, and the start of a bot's name online
  SIDE_SOUTH: { en: 'South', ru: 'Юг' },
  SIDE_WEST: { en: 'West', ru: 'Запад' },
  SIDE_NORTH: { en: 'North', ru: 'Север' },
  SIDE_EAST: { en: 'East', ru: 'Восток' },
  NAME_DUMMY: { en: 'Dummy', ru: 'Болван' },
  TAG_BOT: { en: 'BOT-', ru: 'БОТ-' },

  // Shown below a player's name before an online game starts. During the game, WILL_BOT_REPLACED counts down
  // until a bot replaces a player who is away
  SIDE_STATUS_READY: { en: 'ready', ru: 'готов' },
  SIDE_STATUS_NOT_READY: { en: 'waiting...', ru: 'ожидание...' },
  SIDE_STATUS_NOT_IN_ROOM: { en: 'away', ru: 'не за столом' },
  SIDE_STATUS_OFFLINE: { en: 'offline', ru: 'не в сети' },
  WILL_BOT_REPLACED: { en: '${time}', ru: '${time}' },

  // Cards. Suit symbols and the numbers 7 to 10 need no translation
  SUIT_NT: { en: 'NT', ru: 'БК' },
  LABEL_SUIT: { en: 'Suit', ru: 'Масть' },
  FACE_J: { en: 'J', ru: 'В' },
  FACE_Q: { en: 'Q', ru: 'Д' },
  FACE_K: { en: 'K', ru: 'К' },
  FACE_A: { en: 'A', ru: 'Т' },

  // Bids and replies
  CONTRACT_PASS_CALLOUT: { en: 'Pass', ru: 'Пас' },
  CONTRACT_MISERE: { en: 'Misere!', ru: 'Мизер!' },
  CONTRACT_WHIST: { en: 'Whist', ru: 'Вист' },
  CONTRACT_HALFWHIST: { en: 'Halfwhist', ru: 'Полвиста' },
  CONTRACT_PASS: { en: 'Pass - ${numPass}', ru: 'Пас - ${numPass}' },
  CONTRACT_PASS_LOG: { en: 'Pass (${bid})', ru: 'Пас (${bid})' },
  CONTRACT_GIVEUP: { en: 'Give up', ru: 'Без трёх' },
  CONTRACT_OK: { en: 'OK', ru: 'OK' },

  // Questions to confirm a bid that looks like a mistake
  BID_VALIDATE_HEADER: { en: 'Alert', ru: 'Внимание' },
  BID_VALIDATE_TEXT: { en: 'Bid ${bid} game with this hand?', ru: 'Заявить ${bid} с этими картами?' },
  BID_VALIDATE_TRUMP_TEXT: {
    en: 'Declare trump ${suit} with this hand?',
    ru: 'Заявить козырь ${suit} с этими картами?',
  },
  BID_VALIDATE_GIVEUP_TEXT: {
    en: 'With such hand it is recommended to give up with -3 tricks',
    ru: 'С такими картами рекомендуется выйти без трёх',
  },

  // Header of the table in each phase of a deal
  HEADER_PHASE_TRADE_YOUR: { en: 'Your first move', ru: 'Ваш первый ход' },
  HEADER_PHASE_TRADE: { en: '${name} first move', ru: '${name} первый ход' },
  HEADER_PHASE_TRADE_MIN_ORDER: { en: 'Minimum order', ru: 'Минимальный заказ' },
  HEADER_SITS_OUT: { en: 'You sit this deal out', ru: 'Вы пропускаете эту сдачу' },
  HEADER_PHASE_WHIST_UNKNOWN: { en: 'Your move', ru: 'Ваш ход' },
  HEADER_PHASE_WHIST_OPEN: { en: 'Cards Open', ru: 'Всветлую' },
  HEADER_PHASE_WHIST_CLOSED: { en: 'Cards Closed', ru: 'Втёмную' },
  HEADER_PHASE_WHIST_CLOSED_BOTH_WHIST: { en: 'Both whist', ru: 'Два виста' },
  HEADER_PHASE_MISERE: { en: 'Misère', ru: 'Мизер' },
  HEADER_PHASE_PASSOUT: { en: 'Pass ${passRound} round', ru: 'Распасы, ${passRound} сдача' },
  HEADER_PHASE_COMPLETE: { en: 'Round complete', ru: 'Сдача окончена' },
  HEADER_GAME_COMPLETE: { en: 'Game complete', ru: 'Игра окончена' },

  // Offers to end a deal early: menu items, speech bubbles, and the question to confirm a doubtful one
  OFFER_SKIP_ROUND: { en: 'Compute deal', ru: 'Рассчитать сдачу' },
  OFFER_ME_GIVE_UP: { en: 'Give up', ru: 'Без трёх' },
  OFFER_ME_TAKE_ALL: { en: 'I take all', ru: 'Все мои' },
  OFFER_YOU_TAKE_ALL: { en: 'You take all', ru: 'Ваши все' },
  OFFER_ME_TAKE_MYGAME: { en: 'I take ${tricks}', ru: 'Я беру ${tricks}' },
  OFFER_YOU_TAKE_MYGAME: { en: 'You take ${tricks}', ru: 'Вы берете ${tricks}' },
  OFFER_ME_TAKE_NONE: { en: 'I take none', ru: 'Моих больше нет' },
  OFFER_YOU_TAKE_NONE: { en: 'You take none', ru: 'Ваших больше нет' },
  OFFER_ME_TAKE_CUSTOM: { en: 'I would take ', ru: 'Я возьму ' },
  OFFER_YOU_TAKE_CUSTOM: { en: 'Offer you to take ', ru: 'Предлагаю вам взять ' },
  OFFER_PENDING: { en: '..', ru: '..' },
  OFFER_GIVEUP: { en: '-3', ru: '-3' },
  OFFER_NA: { en: 'Pass', ru: 'Пас' },
  OFFER_VALIDATE_HEADER: { en: 'Alert', ru: 'Внимание' },
  OFFER_VALIDATE_SELF_TEXT: {
    en: 'You take ${contract} tricks, is that correct?',
    ru: 'Вы берёте ${contract}, всё верно?',
  },
  OFFER_VALIDATE_OTHER_TEXT: {
    en: 'Offer to take ${contract} tricks to player?',
    ru: 'Предложить взять играющему ${contract}?',
  },

  // Header of the panel for another player's offer
  HEADER_OFFER_TO_USER_NONE: { en: '${owner}: You take none', ru: '${owner}: Ваших больше нет' },
  HEADER_OFFER_TO_USER_ALL: { en: '${owner}: You take all', ru: '${owner}: Ваши все' },
  HEADER_OFFER_TO_USER_CUSTOM_1: {
    en: '${owner}: Offer you ${contract} trick',
    ru: '${owner}: Предлагаю вам ${contract} взятку',
  },
  HEADER_OFFER_TO_USER_CUSTOM_2_4: {
    en: '${owner}: Offer you ${contract} tricks',
    ru: '${owner}: Предлагаю вам ${contract} взятки',
  },
  HEADER_OFFER_TO_USER_CUSTOM_MANY: {
    en: '${owner}: Offer you ${contract} tricks',
    ru: '${owner}: Предлагаю вам ${contract} взяток',
  },
  HEADER_OFFER_TO_OTHER_NONE: {
    en: '${owner}: ${target} takes no more tricks',
    ru: '${owner}: ${target} больше взяток не берёт',
  },
  HEADER_OFFER_TO_OTHER_ALL: { en: '${owner}: ${target} takes all', ru: '${owner}: ${target} берёт все' },
  HEADER_OFFER_TO_OTHER_CUSTOM_1: {
    en: '${owner}: ${target} takes ${contract} trick',
    ru: '${owner}: ${target} берёт ${contract} взятку',
  },
  HEADER_OFFER_TO_OTHER_CUSTOM_2_4: {
    en: '${owner}: ${target} takes ${contract} tricks',
    ru: '${owner}: ${target} берёт ${contract} взятки',
  },
  HEADER_OFFER_TO_OTHER_CUSTOM_MANY: {
    en: '${owner}: ${target} takes ${contract} tricks',
    ru: '${owner}: ${target} берёт ${contract} взяток',
  },

  // Texts for screen readers only
  PLAY_LOG_LABEL: { en: 'The play', ru: 'Розыгрыш' },
  PANEL_REPLY: { en: 'Your answer to the contract', ru: 'Ваш ответ на заказ' },
  PANEL_WHIST_KIND: { en: 'How to play the whist', ru: 'Как играть вист' },
  PANEL_BID: { en: 'Bidding', ru: 'Торг' },
  PANEL_CONTRACT: { en: 'Your contract', ru: 'Ваш заказ' },
  PANEL_COMPLETE: { en: 'After the deal', ru: 'После сдачи' },
  PLAY_LOG_BID: { en: 'Your bid: ${bid} or higher', ru: 'Ваша заявка: ${bid} или выше' },
  PLAY_LOG_TRICK: { en: 'Trick: ${name}', ru: 'Взятка: ${name}' },

  // Windows that open in front of the card table
  TURN_INFO_HEADER: { en: 'Last turn', ru: 'Последняя взятка' },
  TURN_INFO_FIRST: { en: 'First: ', ru: 'Ход: ' },
  TURN_INFO_TAKE: { en: 'Take: ', ru: 'Взял: ' },
  ROUND_LOG_HEADER: { en: 'Round log', ru: 'Таблица сдачи' },
  PLAYER_LABEL_TALON: { en: 'Talon', ru: 'Прикуп' },
  PLAYER_LABEL_FIRST: { en: 'First hand', ru: 'Первая рука' },
  PLAYER_LABEL_SECOND: { en: 'Second hand', ru: 'Вторая рука' },
  PLAYER_LABEL_THIRD: { en: 'Third hand', ru: 'Третья рука' },
  MISERE_LOG_HEADER: { en: 'Misère log', ru: 'Таблица мизера' },
  HEADER_SKIP_ROUND: { en: 'Continue watching or compute deal', ru: 'Наблюдать или рассчитать сдачу' },
  PANEL_HEADER_SOLUTION: { en: 'Solution', ru: 'Решение' },

  // Hints of the bot that sees all cards
  CHEAT_HINT_HEADER: { en: 'CHEAT HINT', ru: 'ШУЛЕРСКАЯ ПОДСКАЗКА' },
  CHEAT_HINT_BID_LEGEND: { en: 'Trump  -  Contract  -  Drop', ru: 'Козырь  -  Контракт  -  Снос' },
  CHEAT_HINT_TRUMP_SUIT: {
    en: '${trump}  -  ${contract}  -  ${drop}',
    ru: '${trump}  -  ${contract}  -  ${drop}',
  },
  CHEAT_HINT_BID_REPLY: {
    en: 'Player can take ${contract} tricks with bid ${bid}',
    ru: 'Играющий может взять ${contract} взяток при заказе ${bid}',
  },
  CHEAT_HINT_MOVE: { en: 'Possible tricks: ${contract}', ru: 'Вероятных взяток: ${contract}' },
  CHEAT_HINT_DEAL_LABEL: {
    en: 'Talon: ${talon}\n\n${cards0}\n${cards1}\n${cards2}',
    ru: 'Прикуп: ${talon}\n\n${cards0}\n${cards1}\n${cards2}',
  },
  CHEAT_HINT_DROP_LABEL: { en: 'Drop: ${drop}', ru: 'Снос: ${drop}' },
  CHEAT_HINT_NOT_APPLICABLE_AFTER_BID_SET: {
    en: 'Cheat drop could not be computed after bid is set',
    ru: 'Шулерский снос не рассчитывается, после того как контракт заявлен',
  },
  CHEAT_HINT_BID: { en: 'Computed bid', ru: 'Расчётный заказ' },

  // The score sheet for screen readers
  SHEET_SPOKEN_LENGTH: { en: 'Pool size: ${total}', ru: 'Размер пули: ${total}' },
  SHEET_SPOKEN_POOL: { en: '${name}, pool: ${totals}', ru: '${name}, пуля: ${totals}' },
  SHEET_SPOKEN_HEAP: { en: '${name}, heap: ${totals}', ru: '${name}, гора: ${totals}' },
  SHEET_SPOKEN_WHISTS: {
    en: '${name}, whists on ${other}: ${totals}',
    ru: '${name}, висты на игрока ${other}: ${totals}',
  },
  SHEET_SPOKEN_CLOSED: { en: 'closed', ru: 'закрыта' },

  // Titles of screens
  HEADER_ABOUT: { en: 'About', ru: 'Об игре' },
  HEADER_AUTH_LOGIN: { en: 'Enter your account', ru: 'Войдите в свой аккаунт' },
  HEADER_AUTH_SIGNUP: { en: 'Create free account', ru: 'Создайте бесплатный аккаунт' },
  HEADER_PASSWORD_RESET: { en: 'Reset password', ru: 'Сброс пароля' },
  HEADER_GUEST: { en: 'Guest', ru: 'Гость' },
  HEADER_PROFILE: { en: 'Profile', ru: 'Профиль' },
  HEADER_LEADERS: { en: 'Leaderboard', ru: 'Таблица лидеров' },
  HEADER_START_GAME: { en: 'Gathering', ru: 'Сбор игроков' },
  HEADER_POOL: { en: 'Pool', ru: 'Пуля' },
  HEADER_STATS_SINGLE: { en: 'Game stats', ru: 'Статистика игры' },
  HEADER_STATS_ALL: { en: 'Stats', ru: 'Статистика' },
  HEADER_DAILY_QUEST: { en: 'Misère of the day', ru: 'Мизер дня' },
  HEADER_DAILY_QUEST_RATING: { en: 'Rating computation', ru: 'Расчёт результатов' },
} satisfies Texts;
