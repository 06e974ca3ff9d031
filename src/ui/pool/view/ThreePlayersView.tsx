import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { groupStyles, OVERHANG } from './groupStyles';
import { SheetBox, type SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';
import { SheetName } from './SheetName';

/** The sheet for three. Each field of whists lies beside the player whom they are written on. */
export const ThreePlayersView = observer(function ThreePlayersView({ sheet }: SheetProps) {
  return (
    <SheetBox sheet={sheet} lineup="pool_lineup_3">
      <View style={[groupStyles.layer, groupStyles.row]}>
        <View style={groupStyles.West}>
          <View>
            <SheetColumn sheet={sheet} side="West" column="whistNext" width={80} height={250} />
            <SheetColumn sheet={sheet} side="West" column="whistPrev" width={80} height={250} />
          </View>
          <SheetColumn sheet={sheet} side="West" column="pool" width={80} height={330} />
          <SheetColumn sheet={sheet} side="West" column="heap" width={75} height={190} />
          <SheetName sheet={sheet} side="West" />
        </View>
        <View style={groupStyles.East}>
          <SheetName sheet={sheet} side="East" />
          <SheetColumn sheet={sheet} side="East" column="heap" width={75} height={190} />
          <SheetColumn sheet={sheet} side="East" column="pool" width={80} height={330} />
          <View>
            <SheetColumn sheet={sheet} side="East" column="whistPrev" width={80} height={250} />
            <SheetColumn sheet={sheet} side="East" column="whistNext" width={80} height={250} />
          </View>
        </View>
      </View>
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
