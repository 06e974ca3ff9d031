import type { Texts } from '../Language';

/** Texts for the statistics. */
export const statsTexts = {
  // Sections of the statistics and their help
  STATS_SECTION_GAMES_LABEL: { en: 'Games', ru: 'Игры' },
  STATS_SECTION_WHISTS_LABEL: { en: 'Whists', ru: 'Висты' },
  STATS_SECTION_SUCCESS_LABEL: { en: 'Success', ru: 'Успешность' },
  STATS_SECTION_DEALS_LABEL: { en: 'Deals', ru: 'Сдачи' },
  STATS_SECTION_RATING_LABEL: { en: 'Rating', ru: 'Рейтинг' },
  STATS_SECTION_GAMES_INFOTEXT: {
    en: "Summary of deals by type:\n\n- contracts you made\n- contracts you failed\n- opponents' contracts you whisted\n- opponents' contracts on which you passed\n- all-pass deals",
    ru: 'Сводка сдач по типам:\n\n- вы сыграли свой контракт\n- вы не сыграли свой контракт\n- вы вистовали против соперника\n- вы спасовали на игре соперника\n- распасы',
  },
  STATS_SECTION_WHISTS_INFOTEXT: {
    en: "Whist points won or lost in the deals of each type:\n\n- contracts you made\n- contracts you failed\n- opponents' contracts you whisted\n- opponents' contracts on which you passed\n- all-pass deals",
    ru: 'Выигранные и проигранные висты по типам сдач:\n\n- вы сыграли свой контракт\n- вы не сыграли свой контракт\n- вы вистовали против соперника\n- вы спасовали на игре соперника\n- распасы',
  },
  STATS_SECTION_SUCCESS_INFOTEXT: {
    en: 'The first chart shows the deals you played actively, won or lost by the whists they brought, beside the deals you did not play.\n\nThe second chart shows the outcome of the deals in which you whisted.\n\nThe third chart, shown in single player games only, tells how many contracts you ordered and won out of all your chances to order one.',
    ru: 'Первая диаграмма показывает сдачи, в которых вы активно играли: они делятся на выигранные и проигранные по числу набранных вистов. Рядом с ними - несыгранные сдачи, то есть те, где вы спасовали или которые пропустили.\n\nВторая диаграмма показывает, чем закончились сдачи, в которых вы вистовали.\n\nТретья диаграмма есть только в одиночной игре. Она показывает, сколько контрактов вы заказали и выиграли из всех, которые могли заказать.',
  },
  STATS_SECTION_DEALS_INFOTEXT: {
    en: "Deals by contract: all of them, yours, or your opponents'. Ordered deals are split by won or lost result, whisted deals by whether you whisted or passed.",
    ru: 'Сдачи по контрактам: все, заказанные вами или соперниками. Заказанные сдачи делятся по результату на выигранные и проигранные, а вистованные - по тому, вистовали вы или спасовали.',
  },
  STATS_SECTION_RATING_INFOTEXT: {
    en: 'The rating lies between 0 and about 3000 points and depends on the games you have played and on your success in them. A precise rating needs at least 50 completed games.',
    ru: 'Рейтинг составляет от 0 до примерно 3000 очков и зависит от сыгранных игр и ваших успехов в них. Для точного рейтинга нужно не менее 50 законченных игр.',
  },

  // Nouns that follow a number
  STATS_LABEL_DEALS_1: { en: 'deal', ru: 'сдача' },
  STATS_LABEL_DEALS_2_4: { en: 'deals', ru: 'сдачи' },
  STATS_LABEL_DEALS_MANY: { en: 'deals', ru: 'сдач' },
  STATS_LABEL_GAMES_1: { en: '${num} game', ru: '${num} игра' },
  STATS_LABEL_GAMES_2_4: { en: '${num} games', ru: '${num} игры' },
  STATS_LABEL_GAMES_MANY: { en: '${num} games', ru: '${num} игр' },
  STATS_LABEL_WHISTS_1: { en: 'whist', ru: 'вист' },
  STATS_LABEL_WHISTS_2_4: { en: 'whists', ru: 'виста' },
  STATS_LABEL_WHISTS_MANY: { en: 'whists', ru: 'вистов' },

  // How the user's deals ended
  STATS_LABEL_DEAL_WON: { en: 'Won', ru: 'Сыграно' },
  STATS_LABEL_DEAL_LOST: { en: 'Failed', ru: 'Не сыграно' },
  STATS_LABEL_DEAL_WHISTED: { en: 'Whist', ru: 'Вист' },
  STATS_LABEL_DEAL_PASSED: { en: 'Pass', ru: 'Пас' },
  STATS_LABEL_DEAL_ALL_PASS: { en: 'All pass', ru: 'Распасы' },
  STATS_LABEL_DEAL_INCOMPLETE: { en: 'Not complete', ru: 'Не окончено' },

  // Whists won and lost in the different kinds of deals
  STATS_LABEL_WHIST_WON: { en: 'Won', ru: 'Выиграно' },
  STATS_LABEL_WHIST_LOST: { en: 'Lost', ru: 'Проиграно' },
  STATS_LABEL_WHIST_GAINED_WHISTED: { en: 'Gained\nwith whist', ru: 'Набрано\nна вистах' },
  STATS_LABEL_WHIST_GAINED_PASSED: { en: 'Gained\nwith pass', ru: 'Набрано\nна пасах' },
  STATS_LABEL_WHIST_ALL_PASS: { en: 'All pass', ru: 'Распасы' },

  // How successful the user was as declarer and as defender
  STATS_LABEL_PLAYED_LABEL: { en: 'Efficiency', ru: 'Результативность' },
  STATS_LABEL_PLAYED_WON: { en: 'Played and won', ru: 'Сыграно в плюс' },
  STATS_LABEL_PLAYED_LOST: { en: 'Played and lost', ru: 'Сыграно в минус' },
  STATS_LABEL_NOT_PLAYED: { en: 'Passed or skipped', ru: 'Не сыграно или пропущено' },
  STATS_LABEL_WHISTED_LABEL: { en: 'Whists results', ru: 'Результат вистов' },
  STATS_LABEL_WHISTED_WON: { en: 'Remise of player', ru: 'Ремиз играющего' },
  STATS_LABEL_WHISTED_LOST: { en: 'Self heap', ru: 'Себе в гору' },
  STATS_LABEL_WHISTED_EVEN: { en: 'Parity', ru: 'Паритет' },
  STATS_LABEL_TOTAL_ROUNDS: { en: 'Total deals', ru: 'Всего сдач' },
  STATS_LABEL_CANBID_ROUNDS: { en: 'Can bid', ru: 'Можно заказать' },
  STATS_LABEL_CANWIN_ROUNDS: { en: 'Winning deal', ru: 'Выигрышная сдача' },
  STATS_LABEL_DIDBID_ROUNDS: { en: 'Did bid', ru: 'Заказано' },
  STATS_LABEL_DIDWIN_ROUNDS: { en: 'Did play', ru: 'Сыграно' },

  // Deals by contract. The option that the user has chosen is shown after the header
  STATS_LABEL_DEALS_RESULTS_HEADER: { en: 'Deals by', ru: 'Сдачи' },
  STATS_LABEL_DEALS_RESULTS_OPTION_ALL: { en: 'All games', ru: 'Всех игр' },
  STATS_LABEL_DEALS_RESULTS_OPTION_PLAYED: { en: 'Ordered games', ru: 'Заказанных игр' },
  STATS_LABEL_DEALS_RESULTS_OPTION_WHISTED: { en: 'Whisted games', ru: 'Вистованных игр' },
  STATS_LABEL_DEALS_SIX: { en: 'Six game', ru: 'Шестерная игра' },
  STATS_LABEL_DEALS_SEVEN: { en: 'Seven game', ru: 'Семерная игра' },
  STATS_LABEL_DEALS_EIGHT: { en: 'Eight game', ru: 'Восьмерная игра' },
  STATS_LABEL_DEALS_NINE: { en: 'Nine game', ru: 'Девятерная игра' },
  STATS_LABEL_DEALS_TEN: { en: 'Ten game', ru: 'Десятерная игра' },
  STATS_LABEL_DEALS_MISERE: { en: 'Misère', ru: 'Мизер' },
  STATS_LABEL_DEALS_PASS: { en: 'All pass', ru: 'Распасы' },

  // Shown below the rating curve
  STATS_RATING_CAPTION: {
    en: 'Over the last ${numGames} games your rating changed by ${ratingSum}.',
    ru: 'За последние игры (${numGames}) рейтинг изменился на ${ratingSum}.',
  },
} satisfies Texts;
