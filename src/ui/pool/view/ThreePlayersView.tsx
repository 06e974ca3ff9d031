import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { groupStyles, OVERHANG } from './groupStyles';
import { SheetBox, type SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';
import { SheetName } from './SheetName';
import { SidePlayers } from './SidePlayers';

/** The score sheet for three players. Whists are written next to the player from whom they were won. */
export const ThreePlayersView = observer(function ThreePlayersView({ sheet }: SheetProps) {
  return (
    <SheetBox sheet={sheet} lineup="pool_lineup_3">
      <SidePlayers sheet={sheet} whistHeight={250} />
      <View style={[groupStyles.layer, { top: OVERHANG * sheet.scaleFactor }]}>
        <View style={groupStyles.South}>
          <SheetName sheet={sheet} side="South" />
          <SheetColumn sheet={sheet} side="South" column="heap" width={190} height={70} threshold={52} />
          <SheetColumn sheet={sheet} side="South" column="pool" width={320} height={85} threshold={52} />
          <View style={groupStyles.row}>
            <SheetColumn sheet={sheet} side="South" column="whistNext" width={240} height={190} align="top" />
            <SheetColumn sheet={sheet} side="South" column="whistPrev" width={240} height={190} align="top" />
          </View>
        </View>
      </View>
    </SheetBox>
  );
});
