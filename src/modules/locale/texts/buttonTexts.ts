import type { Texts } from '../Language';

/** Texts of buttons and short labels. */
export const buttonTexts = {
  // Buttons of alerts and forms
  BUTTON_OK: { en: 'OK', ru: 'OK' },
  BUTTON_CANCEL: { en: 'CANCEL', ru: 'ОТМЕНА' },
  BUTTON_CLOSE: { en: 'CLOSE', ru: 'ЗАКРЫТЬ' },
  BUTTON_PLAY: { en: 'PLAY', ru: 'ИГРАТЬ' },
  BUTTON_CONTINUE: { en: 'CONTINUE', ru: 'ПРОДОЛЖИТЬ' },
  BUTTON_SEND: { en: 'SEND', ru: 'ОТПРАВИТЬ' },
  BUTTON_TRY_AGAIN: { en: 'TRY AGAIN', ru: 'ПОПЫТАТЬСЯ СНОВА' },
  BUTTON_SKIP: { en: 'Skip', ru: 'Пропустить' },
  BUTTON_START: { en: 'START', ru: 'НАЧАТЬ' },
  BUTTON_WAIT: { en: 'WAIT MORE', ru: 'ЖДАТЬ ЕЩЁ' },

  // Buttons for decisions during a deal
  BUTTON_AGREE: { en: 'AGREE', ru: 'СОГЛАСЕН' },
  BUTTON_DISAGREE: { en: 'DECLINE', ru: 'НЕ СОГЛАСЕН' },
  BUTTON_PASS: { en: 'PASS', ru: 'ПАС' },
  BUTTON_PASSCONFIRM: { en: 'YES, PASS', ru: 'ДА, ПАС' },
  BUTTON_HALFWHIST: { en: 'HALFWHIST', ru: 'ПОЛВИСТА' },
  BUTTON_WHIST: { en: 'WHIST', ru: 'ВИСТ' },
  BUTTON_WHIST_CLOSED: { en: 'CLOSED', ru: 'ВТЁМНУЮ' },
  BUTTON_WHIST_OPEN: { en: 'OPEN', ru: 'ВСВЕТЛУЮ' },
  BUTTON_CANCEL_DROP: { en: 'TAKE BACK', ru: 'ЗАБРАТЬ' },
  BUTTON_ROUND_WATCH: { en: 'Watch', ru: 'Наблюдать' },
  BUTTON_ROUND_SKIP: { en: 'Compute', ru: 'Рассчитать' },

  // Buttons after a deal, and for leaving a table
  BUTTON_REPLAY: { en: 'Replay', ru: 'Переиграть' },
  BUTTON_LOG: { en: 'Log', ru: 'Таблица' },
  BUTTON_NEXT_ROUND: { en: 'New deal', ru: 'Новая сдача' },
  BUTTON_QUIT: { en: 'Finish game', ru: 'Расписать' },
  BUTTON_STAY: { en: 'Stay', ru: 'Остаться' },
  BUTTON_LEAVE_GAME: { en: 'Leave the table', ru: 'Покинуть стол' },

  // Buttons of the home screen
  BUTTON_START_PLAY_TITLE: { en: 'Start game', ru: 'Начать игру' },
  BUTTON_LIBRARY_TITLE: { en: 'Library', ru: 'Библиотека' },
  BUTTON_SETTINGS: { en: 'Settings', ru: 'Настройки' },
  BUTTON_STATS: { en: 'Stats', ru: 'Статистика' },
  BUTTON_TUTORIAL_TITLE: { en: 'Take a tutorial', ru: 'Пройти обучение' },
  BUTTON_TUTORIAL_INFO: {
    en: 'Basics of Preferans in step by step tutorial',
    ru: 'Основы игры в преферанс в пошаговом обучении',
  },

  // The misère of the day. In "CONTINUE${time}", the value of ${time} begins with a space
  BUTTON_DAILY_QUEST: { en: 'MISÈRE OF THE DAY', ru: 'МИЗЕР ДНЯ' },
  BUTTON_DAILY_QUEST_CAPTION_FIRST_TIME: { en: 'DISCOVER MORE...', ru: 'УЗНАТЬ БОЛЬШЕ...' },
  BUTTON_DAILY_QUEST_CAPTION_CONTINUE: { en: 'CONTINUE${time}', ru: 'ПРОДОЛЖИТЬ${time}' },
  BUTTON_DAILY_QUEST_CAPTION_CONFIRM: { en: 'GET RESULT', ru: 'УЗНАТЬ РЕЗУЛЬТАТ' },
  BUTTON_DAILY_QUEST_CAPTION_FETCH_TIMER: { en: 'NEW IN ${time}', ru: 'НОВЫЙ ЧЕРЕЗ ${time}' },
  BUTTON_DAILY_QUEST_CAPTION_AVAILABLE: { en: 'BEGIN NOW', ru: 'НАЧАТЬ СЕЙЧАС' },
  BUTTON_DAILY_QUEST_CAPTION_TIMER: { en: 'NEXT IN ${time}', ru: 'СЛЕДУЮЩИЙ ${time}' },
  BUTTON_DAILY_QUEST_FINALIZE: { en: 'Finalize early', ru: 'Завершить досрочно' },
  BUTTON_DAILY_QUEST_FIRST_TIME: { en: 'BEGIN FIRST TASK', ru: 'НАЧАТЬ ПЕРВУЮ ЗАДАЧУ' },
  BUTTON_SHOW_SOLUTION: { en: 'SOLUTION', ru: 'РЕШЕНИЕ' },
  BUTTON_REPLAY_TASK: { en: 'REPLAY', ru: 'ПЕРЕИГРАТЬ' },
  BUTTON_DEFENDER: { en: 'Defender', ru: 'Защитник' },
  BUTTON_PLAYER: { en: 'Misère player', ru: 'Игрок на мизере' },

  // Buttons of the wheel of fortune
  BUTTON_SPIN_TITLE: { en: 'Wheel of Fortune', ru: 'Колесо Удачи' },
  BUTTON_SPIN_FREE: { en: 'Spin now', ru: 'Вращать сейчас' },
  BUTTON_SPIN_AGAIN_FREE: { en: 'Spin again', ru: 'Вращать ещё' },
  BUTTON_SPIN_ADS: { en: '🎬 +1 Spin for Ads', ru: '🎬 +1 Вращение за рекламу' },
  BUTTON_SPIN_ADS_SHORT: { en: '🎬 +1 Spin', ru: '🎬 +1 Вращение' },

  // Buttons for online play and the account
  BUTTON_LOGIN: { en: 'Login', ru: 'Войти' },
  BUTTON_SIGNUP: { en: 'Sign Up', ru: 'Зарегистрироваться' },
  BUTTON_PASSWORD_RESET: { en: 'Restore here', ru: 'Восстановить' },
  BUTTON_LOGOUT: { en: 'LOGOUT', ru: 'ВЫЙТИ' },
  BUTTON_CREATE_GAME: { en: 'Create game', ru: 'Создать игру' },
  BUTTON_INVITE: { en: 'Invite', ru: 'Пригласить' },

  // Rows in the log of a deal
  LABEL_TRADE: {
    en: 'Trade\nStart: ${startBid}\nAll pass: ${numPass}',
    ru: 'Торг\nСтарт: ${startBid}\nРаспасы: ${numPass}',
  },
  LABEL_DROP: { en: 'Drop', ru: 'Снос' },
  LABEL_ORDER: { en: 'Order', ru: 'Заказ' },
  LABEL_TRICKS: { en: 'Tricks', ru: 'Взятки' },
  LABEL_OFFER_SELF_TEXT: { en: 'Me take ${contract}', ru: 'Я беру ${contract}' },
  LABEL_OFFER_OTHER_TEXT: { en: '${target} takes ${contract}', ru: '${target} берёт ${contract}' },
  LABEL_OFFER_ACCEPT: { en: 'ACCEPT', ru: 'ЗА' },
  LABEL_OFFER_REJECT: { en: 'REJECT', ru: 'ПРОТИВ' },

  // Names and explanations of the leagues
  LABEL_LEAGUE_CASUAL: { en: 'Casual league', ru: 'Игра на интерес' },
  LABEL_LEAGUE_AMATEUR: { en: 'Amateur league', ru: 'Любительская лига' },
  LABEL_LEAGUE_PRO: { en: 'Prestige league', ru: 'Престиж лига' },
  LABEL_EXPLAIN_CLOSE_LABEL: { en: 'Tap to close...', ru: 'Тап чтобы скрыть...' },
  LABEL_EXPLAIN_LEAGUE_CASUAL: {
    en: 'A place to relax and play for the pleasure of it, with no need to worry about ratings.\n\n• Bots are weaker here than in other leagues\n• No rating is kept',
    ru: 'Здесь можно расслабиться и играть в своё удовольствие, не думая о рейтинге и местах в таблице.\n\n• Боты играют слабее, чем в других лигах\n• Рейтинг не ведётся',
  },
  LABEL_EXPLAIN_LEAGUE_AMATEUR: {
    en: 'Games in this league add to your amateur rating. It can only grow: the better the result of a game, the more points you gain.\n\n• Bots play at their normal strength\n• Prestige league opens at ${rating} rating points\n• Special deals and the unlimited all-pass progression are turned off',
    ru: 'Игры этой лиги пополняют ваш любительский рейтинг. Он может только расти: чем лучше результат игры, тем больше очков вы получите.\n\n• Боты играют в обычную силу\n• Престиж лига откроется, когда вы наберёте ${rating} очков рейтинга\n• Особые расклады и неограниченная прогрессия распасов отключены',
  },
  LABEL_EXPLAIN_LEAGUE_PRO: {
    en: 'The rating of this league is the true measure of your skill. To take a seat here, you need ${rating} points of amateur rating.\n\n• Bots are stronger than usual\n• Your results move the rating both up and down, but never below zero\n• Special deals and the unlimited all-pass progression are turned off',
    ru: 'Рейтинг этой лиги - настоящая мера вашего мастерства. Чтобы сесть за её столы, нужно набрать ${rating} очков любительского рейтинга.\n\n• Боты играют сильнее обычного\n• Рейтинг растёт и падает вместе с вашими результатами, но не опускается ниже нуля\n• Особые расклады и неограниченная прогрессия распасов отключены',
  },

  // The user's own panel in the lobby and on the leaderboard
  LABEL_CABINET_WELCOME: { en: 'Games: ${numGames}, Rating', ru: 'Игры: ${numGames}, Рейтинг' },
  LABEL_CABINET_WELCOME_GUEST: {
    en: 'Start playing with real players!',
    ru: 'Начните играть с реальными игроками!',
  },
  LABEL_SELF_PLACE: { en: 'Place', ru: 'Место' },
  LABEL_SELF_RATING: { en: 'Rating', ru: 'Рейтинг' },
  LABEL_SELF_LEADER_AMATEUR: {
    en: 'Gain ${rating} more rating points\nto unlock Prestige league',
    ru: 'Наберите ещё ${rating} очков рейтинга\nчтобы открыть Престиж лигу',
  },
  LABEL_SELF_LEADER_PRO: {
    en: 'Rating with change over last 7 days',
    ru: 'Рейтинг с изменением за последние 7 дней',
  },
  LABEL_SELF_LEADER_PRO_MAX: { en: 'Maximum rating of all time', ru: 'Наибольший рейтинг за всё время' },

  // How long ago something was, and the states of a switch that can't be changed
  LABEL_DAYS: { en: '${v} d.', ru: '${v} дн.' },
  LABEL_HOURS: { en: '${v} h.', ru: '${v} ч.' },
  LABEL_RECENTLY: { en: 'Recently', ru: 'Недавно' },
  LABEL_YES: { en: 'YES', ru: 'ДА' },
  LABEL_NO: { en: 'NO', ru: 'НЕТ' },
} satisfies Texts;
